using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class RerollQuestResultData
    {
        /// <summary>0 when nothing changed, 2 when <see cref="questData"/> is the replacement to show.</summary>
        [JsonProperty("A")] public int state;
        [JsonProperty("B")] public AllTrackedQuestData.TrackedQuestData? questData;
    }
}
