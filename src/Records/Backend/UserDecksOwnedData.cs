using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserDecksOwnedData
    {
        /// <summary>Currently unused.</summary>
        public const int SaveDataVersion = 0;

        /// <summary>Increases with every change, so that the server can refuse outdated decks.</summary>
        [JsonProperty("A")] public int SaveVersion;

        [JsonProperty("B")] public List<PlayfabDeck> allOwnedDecks = [];
    }
}
