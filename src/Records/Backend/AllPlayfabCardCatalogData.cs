using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class AllPlayfabCardCatalogData
    {
        [JsonProperty("A")] public List<PlayfabCardData> allCatalogCards = [];
    }
}
