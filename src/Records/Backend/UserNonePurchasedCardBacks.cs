using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserNonePurchasedCardBacks
    {
        /// <summary>Every player has these two card backs. Reading a stored record appends its own.</summary>
        [JsonProperty("A")] public List<int> allNonPurchasedCardBacks = [0, 12];
    }
}
