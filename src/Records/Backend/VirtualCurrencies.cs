namespace Korvu.Records.Backend;

public static class VirtualCurrencies
{
    /// <summary>The main currency.</summary>
    public const string Zozove = "KB";

    public const string Essence = "ES";

    /// <summary>How many experience points will count double. This number is stored like a currency.</summary>
    public const string XPBoost = "EB";
}
