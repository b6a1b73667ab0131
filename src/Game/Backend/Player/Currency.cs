/*
 * Reads and writes the balances in the user's inventory directly and keeps no copy; a missing
 * currency counts as 0. Setting Zozove also calls OnZozoveUpdated, even if the amount is
 * unchanged.
 */
namespace Korvu.Game.Backend;

/// <summary>How many Zozove and how much Essence the player has.</summary>
public sealed class Currency(User assignedUser)
{
    public Action? OnZozoveUpdated;

    public int Zozove
    {
        get => Balances.GetValueOrDefault(VirtualCurrencies.Zozove);
        set
        {
            Balances[VirtualCurrencies.Zozove] = value;
            OnZozoveUpdated?.Invoke();
        }
    }

    public int Essence
    {
        get => Balances.GetValueOrDefault(VirtualCurrencies.Essence);
        set => Balances[VirtualCurrencies.Essence] = value;
    }

    Dictionary<string, int> Balances => assignedUser.Inventory.VirtualCurrency;
}
