using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserNonePurchasedCardBacks
    {
        /// <summary>
        /// Begins with the two backs that everybody has. Reading adds the stored ones behind them, so store only the
        /// others.
        /// </summary>
        [JsonProperty("A")] public List<int> allNonPurchasedCardBacks = [0, 12];
    }
}
