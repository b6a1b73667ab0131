using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class RerollQuestResultData
    {
        /// <summary>
        /// 0 if the quest cannot be replaced, 1 if the player must wait until tomorrow, 2 if the quest was replaced.
        /// </summary>
        [JsonProperty("A")] public int state;

        [JsonProperty("B")] public AllTrackedQuestData.TrackedQuestData? questData;
    }
}
