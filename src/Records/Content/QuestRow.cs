using Korvu.Records.Backend;
using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>A quest as designers write it.</summary>
public class QuestRow
{
    public int id;
    public PlayfabDataClasses.QuestTypes period;
    public GameEnums.QuestTrackedStat counts;
    public int amount;

    /// <summary>XP (experience) or Zozove (money). The quest screen cannot show other rewards.</summary>
    public PlayfabDataClasses.RewardTypes reward;
    public int rewardAmount;

    /// <summary>The id of the quest whose reward has to be claimed first, or 0.</summary>
    public int after;

    /// <summary>The id of the quest's text, in which "[0]" stands for the amount.</summary>
    public string text = "";

    /// <summary>The quest's text in the debug menu.</summary>
    public string description = "";

    public PlayfabDataClasses.AllPlayfabQuestData.PlayfabQuestData ToRecord() => new()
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
