/*
 * Reports the result of creating a Korvu, with its reward and slots, which can be null.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CreateKorvuResultData
    {
        [JsonProperty("A")] public RewardData? newKorvu;
        [JsonProperty("B")] public bool notAvailable;
        /// <summary>
        /// Keeps the constant's price if the JSON has no "C".
        /// </summary>
        [JsonProperty("C")] public int korvuZozoveCost = ServerConstants.KORVU_ZOZOVE_COST;
        [JsonProperty("D")] public KorvuSlotsPlayfabData? korvuSlots;
    }
}
