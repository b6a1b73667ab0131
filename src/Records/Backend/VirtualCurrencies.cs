namespace Korvu.Records.Backend;

/// <summary>The codes of the currencies.</summary>
public static class VirtualCurrencies
{
    public const string Zozove = "KB";

    /// <summary>The currency for crafting cards.</summary>
    public const string Essence = "ES";

    public const string XPBoost = "EB";
}
