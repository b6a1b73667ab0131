using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserDecksOwnedData
    {
        public const int SaveDataVersion = 0;

        /// <summary>Grows with every change. The server refuses changes to an old version.</summary>
        [JsonProperty("A")] public int SaveVersion;

        [JsonProperty("B")] public List<PlayfabDeck> allOwnedDecks = [];
    }
}
