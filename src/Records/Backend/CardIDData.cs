/*
 * Describes a card in the inventory by card id, gold flag and instance id. It converts to and from
 * CardID, which holds only the first two.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A card to craft or dismantle.</summary>
    public class CardIDData
    {
        [JsonProperty("A")] public int cardId;

        /// <summary>Identifies the player's copies of this card.</summary>
        [JsonProperty("B")] public string cardInstanceId = "";
        [JsonProperty("C")] public bool isGold;
        [JsonProperty("D")] public bool isBaseDisciplineCard;

        public CardIDData() { }

        public CardIDData(int _cardID, bool _isGold, string _cardInstanceID, bool _isBaseDisciplineCard)
        {
            cardId = _cardID;
            isGold = _isGold;
            cardInstanceId = _cardInstanceID;
            isBaseDisciplineCard = _isBaseDisciplineCard;
        }

        /// <summary>
        /// A CardID has no flag for base discipline cards, so the result is marked as not being
        /// one.
        /// </summary>
        public CardIDData(CardID cardID, string _cardInstanceID)
            : this(cardID.id, cardID.isGold, _cardInstanceID, _isBaseDisciplineCard: false) { }

        /// <summary>
        /// Drops the instance id and the base discipline flag, so different CardIDData can give
        /// equal keys.
        /// </summary>
        public CardID ToCardID() => new(cardId, isGold);
    }
}
