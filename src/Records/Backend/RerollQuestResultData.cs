using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class RerollQuestResultData
    {
        /// <summary>2 if <see cref="questData"/> is the new quest. 0 or 1 if nothing has changed.</summary>
        [JsonProperty("A")] public int state;
        [JsonProperty("B")] public AllTrackedQuestData.TrackedQuestData? questData;
    }
}
