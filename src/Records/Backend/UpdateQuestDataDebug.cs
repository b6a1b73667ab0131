using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// The quests that a developer wants to test. Each key is the statistic that the quest counts, and each value is
    /// the quest's id.
    /// </summary>
    public class UpdateQuestDataDebug(Dictionary<int, int> dailyQuests, Dictionary<int, int> weeklyQuests)
    {
        [JsonProperty("A")] public Dictionary<int, int> dailyQuests = dailyQuests;
        [JsonProperty("B")] public Dictionary<int, int> weeklyQuests = weeklyQuests;
    }
}
