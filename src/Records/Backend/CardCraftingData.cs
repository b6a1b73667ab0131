/*
 * Carries cards to craft or dismantle as parallel lists, which the constructor splits from
 * CardIDData objects and GetCardIDDataList joins again. The flag for base discipline cards is not
 * carried.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The cards to craft or dismantle. The same index stands for the same card in all lists.</summary>
    public class CardCraftingData
    {
        [JsonProperty("A")] public List<int> cardIds = [];
        [JsonProperty("B")] public List<string> cardInstanceIds = [];
        [JsonProperty("C")] public List<bool> isGolds = [];
        [JsonProperty("D")] public List<int>? cardAmounts = [];

        public CardCraftingData() { }

        public CardCraftingData(List<CardIDData> _cardIDData, List<int>? _cardAmounts)
        {
            cardIds = _cardIDData.ConvertAll(card => card.cardId);
            cardInstanceIds = _cardIDData.ConvertAll(card => card.cardInstanceId);
            isGolds = _cardIDData.ConvertAll(card => card.isGold);
            // Keeps the caller's list itself, so later changes to it show here too.
            cardAmounts = _cardAmounts;
        }

        /// <summary>
        /// The ids set the length: a shorter list of gold flags or instance ids throws, and surplus
        /// entries are ignored.
        /// </summary>
        public List<CardIDData> GetCardIDDataList() =>
        [
            .. cardIds.Select((id, i) =>
                new CardIDData(id, isGolds[i], cardInstanceIds[i], _isBaseDisciplineCard: false)),
        ];

        /// <summary>
        /// Amounts of 2 and 1 give 3. A null or empty list gives 0.
        /// </summary>
        public int TotalCards() => cardAmounts?.Sum() ?? 0;
    }
}
