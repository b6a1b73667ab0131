namespace Korvu.Records.Tables;

/// <summary>The categories of a Korvu's traits, in the order in which players see them.</summary>
public static class AttributeTraits
{
    public const string Fur = "Fur";
    public const string Eyes = "Eyes";
    public const string Mouth = "Mouth";
    public const string Clothes = "Clothes";
    public const string Headwear = "Headwear";
    public const string Accessory = "Accessory";

    public static readonly IReadOnlyList<string> attributes = [Fur, Eyes, Mouth, Clothes, Headwear, Accessory];
}
