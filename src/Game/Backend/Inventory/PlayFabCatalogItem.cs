using Korvu.Records.Calls;
using Newtonsoft.Json.Linq;
using Quorvell.Server;

namespace Korvu.Server.PlayFab;

/// <summary>An item in one of the server's catalogues.</summary>
public sealed class PlayFabCatalogItem(CatalogueItem item) : ICatalogItem
{
    public string ItemId => item.ItemId;

    public string ItemClass => item.ItemClass;

    public bool Stacks => item.Stackable;

    public bool Consumable => item.Uses > 0;

    public IReadOnlyDictionary<string, JToken> CustomData { get; } = item.CustomData.Properties()
        .ToDictionary(entry => entry.Name, entry => entry.Value);

    public IReadOnlyDictionary<string, uint> VirtualCurrencyPrices => item.Prices;

    /// <summary>If this item is a bundle, the items in it, each with its quantity.</summary>
    public IReadOnlyList<BundledItem> BundleItems { get; } =
        [.. (item.BundledItems ?? []).CountBy(id => id).Select(entry => new BundledItem(entry.Key, entry.Value))];

    public IReadOnlyList<BundledItem> BundleCurrencies { get; } =
        [.. (item.BundledCurrencies ?? []).Select(entry => new BundledItem(entry.Key, (int)entry.Value))];
}
