/*
 * Stores when a message was last claimed; DateTime.MinValue by default.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CommunityMessageLastClaimedData
    {
        [JsonProperty("A")] public DateTime lastClaimed;
    }
}
