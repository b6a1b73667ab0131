using Korvu.Records.Backend;
using Korvu.Records.Tables;

namespace Korvu.Records.Content;

public class QuestRow
{
    public int id;
    public PlayfabDataClasses.QuestTypes period;

    public GameEnums.QuestTrackedStat counts;
    public int amount;

    /// <summary>The quest screen can only show XP and Zozove.</summary>
    public PlayfabDataClasses.RewardTypes reward;
    public int rewardAmount;

    /// <summary>The id of the quest whose reward has to be claimed first, or 0.</summary>
    public int after;

    /// <summary>The id of a text in which "[0]" stands for the amount.</summary>
    public string text = "";

    /// <summary>Only shown in the debug menu.</summary>
    public string description = "";

    public PlayfabDataClasses.AllPlayfabQuestData.PlayfabQuestData ToPlayfabData() => new()
    {
        questID = id,
        questType = (int)period,
        trackedStat = (int)counts,
        requiredAmount = amount,
        questReward = new() { rewardType = (int)reward, SimpleInt = new(rewardAmount) },
        prerequisite = after,
    };

    public LocalQuestData ToLocalData() => new() { questID = id, questDescription = description, locString = text };
}
