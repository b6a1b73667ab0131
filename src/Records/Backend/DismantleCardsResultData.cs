/*
 * Reports how much Essence dismantling gained, 0 by default.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class DismantleCardsResultData
    {
        [JsonProperty("A")] public int essenceGained;
    }
}
