/*
 * Holds the texts that mark the classes of catalog items and the keys of their custom data. Their
 * casing varies, as in "Korvu" and "bundle" or "AmountKey" and "valueKey", so compare with these
 * constants instead of retyping them.
 */
namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public const string catalogItemClass_Korvu = "Korvu";
    public const string catalogItemClass_bundleKey = "bundle";
    public const string catalogItemClass_boostKey = "boost";
    public const string catalogItemClass_cardpackKey = "cardpack";
    public const string catalogItemClass_rarepackKey = "rarepack";
    public const string catalogItemClass_foilpackKey = "foilpack";
    public const string catalogItemClass_zozoveKey = "zozove";
    public const string catalogItemClass_cardBackKey = "cardback";
    /// <summary>
    /// Also begins with "bundle", so test classes for equality, not by prefix.
    /// </summary>
    public const string catalogItemClass_bundleItem_Pack = "bundleitem_pack";

    public const string itemCustomData_amountKey = "AmountKey";
    public const string itemCustomData_multiplierKey = "MultiplierKey";
    public const string itemCustomData_valueKey = "valueKey";
    public const string itemCustomData_cardBackIDKey = "cardBackIDKey";
}
