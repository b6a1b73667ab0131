using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserNonePurchasedCardBacks
    {
        /// <summary>Begins with the two backs that everybody has; stored ones are added behind them.</summary>
        [JsonProperty("A")] public List<int> allNonPurchasedCardBacks = [0, 12];
    }
}
