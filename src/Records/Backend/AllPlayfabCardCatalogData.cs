/*
 * Wraps a list of catalog cards, which is empty rather than null without the key.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused.</summary>
    public class AllPlayfabCardCatalogData
    {
        [JsonProperty("A")] public List<PlayfabCardData> allCatalogCards = [];
    }
}
