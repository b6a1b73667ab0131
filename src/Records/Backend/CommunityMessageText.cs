/*
 * Holds a message's title and description in one language, both empty by default.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CommunityMessageText
    {
        [JsonProperty("A")] public string title = "";
        [JsonProperty("B")] public string description = "";
    }
}
