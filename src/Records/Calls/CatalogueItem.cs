/*
 * Describes one item in the reply to GetCatalogue. Only ItemId must be set; CustomData and Prices
 * start empty, while the two bundle properties stay null unless they are filled.
 */
using Newtonsoft.Json.Linq;

namespace Korvu.Records.Calls;

public sealed record CatalogueItem
{
    public required string ItemId { get; init; }
    public string ItemClass { get; init; } = "";
    public bool Stackable { get; init; }

    /// <summary>0 means that the item can be used without limit.</summary>
    public int Uses { get; init; }

    public JObject CustomData { get; init; } = [];

    public Dictionary<string, uint> Prices { get; init; } = [];

    public List<string>? BundledItems { get; init; }

    public Dictionary<string, uint>? BundledCurrencies { get; init; }
}
