using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class UserDecksOwnedData
    {
        public const int SaveDataVersion = 0;

        [JsonProperty("A")] public int SaveVersion;
        [JsonProperty("B")] public List<PlayfabDeck> allOwnedDecks = [];
    }
}
