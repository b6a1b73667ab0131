/*
 * Holds the copies of one card and can be duplicated through a copy constructor that assigns each
 * field by hand. A field added later must be added there too, or copies will have its default
 * value.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>How many standard and gold copies of a card a player owns.</summary>
    public class PlayFabInventoryCardData
    {
        [JsonProperty("A")] public int itemId;
        [JsonProperty("B")] public string itemInstanceId = "";
        [JsonProperty("C")] public int countStandard;
        [JsonProperty("D")] public int countGold;
        [JsonProperty("E")] public DateTime? PurchaseDate;
        [JsonProperty("F")] public DateTime? ExpiryDate;
        [JsonProperty("G")] public bool _isBaseDisciplineCard;

        /// <summary>
        /// Needed because declaring the copy constructor removes the implicit parameterless one.
        /// </summary>
        public PlayFabInventoryCardData() { }

        public PlayFabInventoryCardData(PlayFabInventoryCardData copyFrom)
        {
            // These are all values or immutable strings, so the copy shares no changeable state
            // with its source.
            itemId = copyFrom.itemId;
            itemInstanceId = copyFrom.itemInstanceId;
            countStandard = copyFrom.countStandard;
            countGold = copyFrom.countGold;
            PurchaseDate = copyFrom.PurchaseDate;
            ExpiryDate = copyFrom.ExpiryDate;
            _isBaseDisciplineCard = copyFrom._isBaseDisciplineCard;
        }
    }
}
