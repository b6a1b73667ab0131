/*
 * Sells catalogue items to players for virtual currency. Buy compares the call with the catalogue
 * and the player's data, then takes the price, delivers the item and remembers the order. Its
 * checks all come before the first change, so a purchase that they refuse leaves the player
 * untouched. Deliver unpacks bundles by calling itself, and the items it stores are the ones that
 * Buy later looks up to prevent a second sale.
 */
using Korvu.Records.Calls;
using Korvu.Server.Content;
using Korvu.Server.Players;
using Korvu.Server.Web;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

public sealed class Shop(ContentLookup data, TimeProvider time)
{
    static readonly string[] SoldOnlyOnce = [catalogItemClass_bundleKey, catalogItemClass_cardBackKey];

    public EmptyReply Buy(Player player, PurchaseItem call)
    {
        // A call that repeats the last order gets the same reply, but neither pays nor delivers
        // again. Only the latest order is remembered, and a call without an order never counts as
        // repeated.
        var isRepeatedCall = call.Order is not null && call.Order == player.Items.LastOrder;
        if (isRepeatedCall)
            return new EmptyReply();
        var catalogue = GetCatalogue(call.CatalogueVersion);
        var item = catalogue.GetValueOrDefault(call.ItemId)
            ?? throw new CallException(CallError.NotFound, "The shop does not have this.");
        // The call states the price that the player agreed to, so nobody pays an amount that
        // differs from it.
        if (!item.Prices.TryGetValue(call.Currency, out var price) || price != call.Price)
            throw new CallException(CallError.NotAvailable, "The price has changed.");
        // The days count from the player's creation: with 7, the offer ends exactly seven days
        // after CreationTime. Without a value, it has no end.
        if (item.CustomData["ExpiryKey"] is { } daysAvailable
            && time.GetUtcNow().UtcDateTime > player.CreationTime.AddDays((int)daysAvailable))
            throw new CallException(CallError.NotAvailable, "This offer is over.");
        if (SoldOnlyOnce.Contains(item.ItemClass) && player.Items.Find(item.ItemId) != null)
            throw new CallException(CallError.NotAvailable, "You have this already.");
        if (item.ItemClass == catalogItemClass_boostKey && player.Wallet[VirtualCurrencies.XPBoost] > 0)
            throw new CallException(CallError.NotAvailable, "Your last boost is still at work.");
        if (player.Wallet[call.Currency] < price)
            throw new CallException(CallError.NotEnoughCurrency, "You cannot afford this.");

        if (call.Currency == VirtualCurrencies.Zozove)
            // SpendZozove also adds the price to the player's statistics.
            player.SpendZozove((int)price);
        else
            player.Wallet.Pay(call.Currency, (int)price);
        Deliver(player, item, catalogue);
        // The game reads the player's XP boost from the experience data.
        player.Core.playerExperienceData.playerRestedExperience = player.Wallet[VirtualCurrencies.XPBoost];
        // Remembered only once everything above has succeeded, so that a failed purchase can be
        // tried again with the same order.
        player.Items.LastOrder = call.Order;
        return new EmptyReply();
    }

    public IReadOnlyDictionary<string, CatalogueItem> GetCatalogue(string catalogueName) =>
        data.Catalogues.GetValueOrDefault(catalogueName)
        ?? throw new CallException(CallError.NotFound, "There is no such catalogue.");

    /// <summary>
    /// Bundled items must be in the same catalogue, or the lookup throws, and a bundle must not
    /// contain itself, or the calls would not end. Missing lists count as empty.
    /// </summary>
    void Deliver(Player player, CatalogueItem item, IReadOnlyDictionary<string, CatalogueItem> catalogue)
    {
        foreach (var (currency, amount) in item.BundledCurrencies ?? [])
            player.Wallet.Earn(currency, (int)amount);
        foreach (var bundledItemId in item.BundledItems ?? [])
            Deliver(player, catalogue[bundledItemId], catalogue);
        // Items that are sold only once are always stored, so that Buy can refuse to sell them again.
        if (SoldOnlyOnce.Contains(item.ItemClass)
            || item is { BundledItems: null, BundledCurrencies: null })
            player.Items.Add(item, time.GetUtcNow().UtcDateTime);
    }
}
