/*
 * Holds one player's balances by currency, where a missing currency counts as zero and paying more
 * than the balance throws a Refusal.
 */
namespace Korvu.Server.Players;

public sealed class Wallet
{
    public Dictionary<string, int> Balances { get; set; } = [];

    public int this[string currency] => Balances.GetValueOrDefault(currency);

    public void Earn(string currency, int amount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        // Adding as long makes 2147483647 + 1 stop at int.MaxValue instead of turning negative.
        Balances[currency] = (int)Math.Min((long)this[currency] + amount, int.MaxValue);
    }

    public void Pay(string currency, int amount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        if (this[currency] < amount)
            throw new Refusal("You cannot afford this.");
        Balances[currency] = this[currency] - amount;
    }
}
