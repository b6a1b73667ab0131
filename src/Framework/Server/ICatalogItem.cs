using Newtonsoft.Json.Linq;

namespace Quorvell.Server;

/// <summary>Something that the server's catalogue offers.</summary>
public interface ICatalogItem
{
    string ItemId { get; }

    string ItemClass { get; }

    /// <summary>Several owned copies are one stack.</summary>
    bool Stacks { get; }

    bool Consumable { get; }

    IReadOnlyDictionary<string, JToken> CustomData { get; }

    /// <summary>The price in each in-game currency that buys it.</summary>
    IReadOnlyDictionary<string, uint> VirtualCurrencyPrices { get; }

    IReadOnlyList<BundledItem> BundleItems { get; }

    IReadOnlyList<BundledItem> BundleCurrencies { get; }
}
