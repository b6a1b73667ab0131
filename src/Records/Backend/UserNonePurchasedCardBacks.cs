using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserNonePurchasedCardBacks
    {
        /// <summary>
        /// Starts with the two card backs that every player has. Reading a record adds its card backs to them, so a
        /// record must contain only the others.
        /// </summary>
        [JsonProperty("A")] public List<int> allNonPurchasedCardBacks = [0, 12];
    }
}
