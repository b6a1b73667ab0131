using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabDeck
    {
        [JsonProperty("A")] public int DeckID;

        /// <summary>The creature that the deck belongs to.</summary>
        [JsonProperty("B")] public int kavomariID;
        [JsonProperty("C")] public int kavomariPower;
        [JsonProperty("D")] public List<DeckEntry> allCards = [];
        [JsonProperty("E")] public int cardBack;
        [JsonProperty("G")] public string name = "";

        /// <summary>Copies the values of another deck. Afterwards both decks share the same card entries.</summary>
        public void CopyData(PlayfabDeck newData)
        {
            DeckID = newData.DeckID;
            kavomariID = newData.kavomariID;
            kavomariPower = newData.kavomariPower;
            allCards = [.. newData.allCards];
            cardBack = newData.cardBack;
            name = newData.name;
        }

        public class DeckEntry
        {
            [JsonProperty("A")] public CardID id;
            [JsonProperty("B")] public int amount;

            public DeckEntry() { }

            public DeckEntry(CardID _id, int _amount)
            {
                id = _id;
                amount = _amount;
            }
        }
    }
}
