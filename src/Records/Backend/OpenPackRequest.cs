/*
 * Asks to open a number of packs of one item; the amount is 0 unless set.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class OpenPackRequest
    {
        [JsonProperty("A")] public string packItemID = "";
        [JsonProperty("B")] public int amount;
    }
}
