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

    /// <summary>
    /// The ids of the items in the bundle. An item that it contains three times is listed three times.
    /// </summary>
    public List<string>? BundledItems { get; init; }

    public Dictionary<string, uint>? BundledCurrencies { get; init; }
}
