using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Progress that a developer sets by hand.</summary>
    public class UpdateQuestDataDebug(Dictionary<int, int> dailyQuests, Dictionary<int, int> weeklyQuests)
    {
        [JsonProperty("A")] public Dictionary<int, int> dailyQuests = dailyQuests;
        [JsonProperty("B")] public Dictionary<int, int> weeklyQuests = weeklyQuests;
    }
}
