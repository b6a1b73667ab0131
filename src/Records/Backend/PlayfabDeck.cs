/*
 * Stores a deck as its Kavomari, card back, name and a list of entries, each of which pairs a card
 * id with an amount.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabDeck
    {
        [JsonProperty("A")] public int DeckID;
        [JsonProperty("B")] public int kavomariID;
        [JsonProperty("C")] public int kavomariPower;
        [JsonProperty("D")] public List<DeckEntry> allCards = [];
        [JsonProperty("E")] public int cardBack;
        [JsonProperty("G")] public string name = "";

        /// <summary>Currently unused.</summary>
        public void CopyData(PlayfabDeck newData)
        {
            DeckID = newData.DeckID;
            kavomariID = newData.kavomariID;
            kavomariPower = newData.kavomariPower;
            // The new list lets either deck add or remove entries without affecting the other. The
            // DeckEntry objects are still shared, so changing an entry's amount changes it in both
            // decks.
            allCards = [.. newData.allCards];
            cardBack = newData.cardBack;
            name = newData.name;
        }

        public class DeckEntry
        {
            [JsonProperty("A")] public CardID id;
            [JsonProperty("B")] public int amount;

            /// <summary>
            /// Lets an entry be created empty and then filled, for example from JSON.
            /// </summary>
            public DeckEntry() { }

            public DeckEntry(CardID _id, int _amount)
            {
                id = _id;
                amount = _amount;
            }
        }
    }
}
