using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserNonePurchasedCardBacks
    {
        /// <summary>
        /// Every player has the card backs 0 and 12. Stored records must not contain them, because reading a record
        /// adds its card backs to this list.
        /// </summary>
        [JsonProperty("A")] public List<int> allNonPurchasedCardBacks = [0, 12];
    }
}
