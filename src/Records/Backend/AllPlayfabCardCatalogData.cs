using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused: the server sends the list without this class.</summary>
    public class AllPlayfabCardCatalogData
    {
        [JsonProperty("A")] public List<PlayfabCardData> allCatalogCards = [];
    }
}
