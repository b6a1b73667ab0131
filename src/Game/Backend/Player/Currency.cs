namespace Korvu.Game.Backend;

/// <summary>The player's money: Zozove for the shop, and Essence for crafting cards.</summary>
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
