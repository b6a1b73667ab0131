/*
 * Carries the details of a quest reroll. The constructor requires all three values, but the fields
 * can still be changed afterwards.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class RerollQuestRequestData(int questType, int questIDToReroll, bool forceReroll)
    {
        [JsonProperty("A")] public int questType = questType;
        [JsonProperty("B")] public int questIDToReroll = questIDToReroll;
        [JsonProperty("C")] public bool forceReroll = forceReroll;
    }
}
