namespace Korvu.Records.Backend;

/// <summary>Codes of the currencies.</summary>
public static class VirtualCurrencies
{
    public const string Zozove = "KB";

    /// <summary>Pays for crafted cards.</summary>
    public const string Essence = "ES";

    public const string XPBoost = "EB";
}
