/*
 * Presents a catalogue entry from the server as an ICatalogItem. Simple properties read the entry
 * on each access, while custom data and bundle contents are converted once, on construction.
 */
using Korvu.Records.Calls;
using Newtonsoft.Json.Linq;
using Quorvell.Server;

namespace Korvu.Server.PlayFab;

public sealed class PlayFabCatalogItem(CatalogueItem item) : ICatalogItem
{
    public string ItemId => item.ItemId;

    public string ItemClass => item.ItemClass;

    public bool Stacks => item.Stackable;

    public bool Consumable => item.Uses > 0;

    public IReadOnlyDictionary<string, JToken> CustomData { get; } = item.CustomData.Properties()
        .ToDictionary(property => property.Name, property => property.Value);

    public IReadOnlyDictionary<string, uint> VirtualCurrencyPrices => item.Prices;

    /// <summary>
    /// The server lists an ID once per piece, so "a", "a", "b" becomes a with count 2 and b with
    /// count 1. Null becomes an empty list.
    /// </summary>
    public IReadOnlyList<BundledItem> BundleItems { get; } =
        [.. (item.BundledItems ?? []).CountBy(id => id).Select(entry => new BundledItem(entry.Key, entry.Value))];

    public IReadOnlyList<BundledItem> BundleCurrencies { get; } =
        [.. (item.BundledCurrencies ?? []).Select(currency => new BundledItem(currency.Key, (int)currency.Value))];
}
