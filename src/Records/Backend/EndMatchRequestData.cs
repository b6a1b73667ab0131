/*
 * Carries the outcome of a match, both Korvu ids and whether the player disconnected.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class EndMatchRequestData
    {
        [JsonProperty("A")] public bool victory;
        [JsonProperty("B")] public int matchType;
        [JsonProperty("C")] public int korvuID;
        /// <summary>
        /// The letter "D" is skipped; keep the letters when adding fields.
        /// </summary>
        [JsonProperty("E")] public string opponentName = "";
        [JsonProperty("F")] public int opponentKorvuId;
        [JsonProperty("G")] public bool playerDisconnected;
    }
}
