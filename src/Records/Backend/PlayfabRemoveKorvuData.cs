/*
 * Identifies a Korvu by its id alone, which defaults to 0.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabRemoveKorvuData
    {
        [JsonProperty("A")] public int korvuID;
    }
}
