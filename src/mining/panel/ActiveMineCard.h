#pragma once
/// A mining that runs: how far it is, and what the player can do for it. Minings of different kinds may have the same
/// id.

#include "engine/text/DateTime.h"
#include "engine/ui/Controls.h"
#include "server/records/Conversion.h"
#include "server/records/Mining.h"

namespace harvale {

class ActiveMineCard : public Component {
    HARVALE_COMPONENT(ActiveMineCard)
public:
    enum class MineType {
        V1_HVX_MINE,     ///< extracts become HVX
        V2_HVX_MINE,     ///< goods become HVX
        PRO_ASSET_MINE,  ///< an asset in one go
        ASSET_MINE,      ///< an asset stage by stage
    };

    void Init(const ActiveHVXMiningData& mining);
    void Init(const Conversion& mining);
    void Init(const ActiveMiningData& mining);
    bool Shows(const ActiveHVXMiningData& mining) const { return mineType == KindOf(mining) && mineId == mining.id; }
    bool Shows(const Conversion& mining) const { return mineType == MineType::PRO_ASSET_MINE && mineId == mining.id; }
    bool Shows(const ActiveMiningData& mining) const { return mineType == MineType::ASSET_MINE && mineId == mining.id; }

    /// How far it is by now. True when its time has run out since the last look.
    bool ShowProgress();

    /// The job was cancelled: the stage waits again.
    void ReActiveMine() { UpdateJob(0, false); }
    /// The stage was posted as a job.
    void UpdateMineJobStatus(int newJobId, bool isPrivateJob) { UpdateJob(newJobId, isPrivateJob); }

    bool HasAllStages() const { return totalStage > 0 && currentStage >= totalStage; }

    MineType mineType = MineType::V1_HVX_MINE;
    int mineId = 0;
    std::string assetId, assetName, imageUrl;
    std::string status;       ///< "active" (the next stage waits), "accepted" (a miner has it) or "in-progress"
    double timeRequired = 0;  ///< whole minutes that are left
    std::string hvxMineType;  ///< "v1" or "v2", as the server calls it
    double hvxValue = 0;      ///< that it pays out
    int qtyValue = 0;         ///< units that it has used up
    int currentStage = 0;     ///< the running one from 1, or how many are done
    int totalStage = 0;
    int timeRequiredPerStage = 0;  ///< hours
    bool isjob = false;            ///< the next stage is posted as a job
    bool isPrivate = false;
    int jobId = 0;
    bool isSeed = false;

    Needed<Button> playBtn, hireBtn, cancelBtn, shareBtn, collectBtn;

protected:
    void OnCreate() override;

private:
    static MineType KindOf(const ActiveHVXMiningData& mining);
    void TakeNameAndPicture();
    void TakeNameAndPictureOfGood();
    void TakePeriod(const std::string& start, const std::string& end);
    void UpdateJob(int newJobId, bool isPrivateJob);

    void SetupCard();
    void ShowAmounts();
    void ShowTime();
    void ShowStatus();
    /// 0 to 1: exactly 1 when all is done.
    float Progress() const;
    double TotalMinutes() const;
    double ElapsedMinutes() const;

    std::optional<DateTime> startDate, endDate;  // none: not begun, or unreadable

    Needed<Image> assetImage, progressImage, progressBar;
    Needed<Text> assetNameTxt, qtyTxt, hvxTxt, gamesTxt, timeTxt, statusTxt;
    Needed<GameObject> qtyHolder, hvxHolder, gamesHolder, timeHolder, shineImage;
};
HARVALE_ENUM(ActiveMineCard::MineType, V1_HVX_MINE, V2_HVX_MINE, PRO_ASSET_MINE, ASSET_MINE)

}  // namespace harvale
