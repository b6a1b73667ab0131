using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class RerollQuestResultData
    {
        /// <summary>
        /// 2 if the quest was replaced, 1 if the player has already replaced one today, 0 if it cannot be replaced.
        /// </summary>
        [JsonProperty("A")] public int state;

        /// <summary>The new quest.</summary>
        [JsonProperty("B")] public AllTrackedQuestData.TrackedQuestData? questData;
    }
}
