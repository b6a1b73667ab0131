/*
 * Gives a player the slots, currencies, statistics and shop items that the content defines for new
 * accounts. Currencies and items are added to what is there, so Apply should run only once per
 * player.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;

namespace Korvu.Server.Economy;

public sealed class NewPlayerSetup(ContentLookup data, TimeProvider time)
{
    public void Apply(Player player)
    {
        ActiveKorvuSlots.Initialize(player, data);
        player.Wallet.Earn(VirtualCurrencies.Zozove, data.NewPlayer.zozove);
        player.Wallet.Earn(VirtualCurrencies.Essence, data.NewPlayer.essence);
        foreach (var (statisticName, value) in data.NewPlayer.statistics)
            player.Statistics[statisticName] = value;
        // An item id that is not in the shop throws.
        foreach (var (itemId, amount) in data.NewPlayer.items)
            for (var i = 0; i < amount; i++)
                player.Items.Add(data.Catalogues["Shop"][itemId], time.GetUtcNow().UtcDateTime);
    }
}
