/*
 * Describes a portrait as seven named layers plus the id of the look it came from. The
 * constructors all end in the one that takes the layer names, and those that know a look then copy
 * its id. GetValue and SetValue reach a layer by its name through GetLayer, so reading and writing
 * accept the same names.
 */
namespace Korvu.Game.PlayerData;

/// <summary>The layers of a Korvu's flat portrait. Each layer is the name of a picture.</summary>
public sealed class KorvuAppearance
{
    public const string None = "None";

    /// <summary>
    /// Stays -1 when the object is built from layer names alone.
    /// </summary>
    public int id = -1;
    public string background;
    public string fur;
    public string clothes;
    public string accessory;
    public string eyes;
    public string mouth;
    public string headwear;

    public KorvuAppearance(string _background, string _fur, string _clothes, string _accessory, string _eyes,
        string _mouth, string _headwear)
    {
        (background, fur, clothes, accessory) = (_background, _fur, _clothes, _accessory);
        (eyes, mouth, headwear) = (_eyes, _mouth, _headwear);
    }

    /// <summary>
    /// The background is not taken from the look, so that layer starts as None.
    /// </summary>
    public KorvuAppearance(Korvu_LocalData look)
        : this(None, look.fur, look.clothes, look.accessory, look.eyes, look.mouth, look.headwear) => id = look.id;

    public KorvuAppearance(KorvuAppearance other)
        : this(other.background, other.fur, other.clothes, other.accessory, other.eyes, other.mouth, other.headwear) =>
            id = other.id;

    /// <summary>
    /// Needs KorvuService.InitEssentials to have filled the table; an id that is not in it throws.
    /// </summary>
    public KorvuAppearance(int korvuID) : this(KorvuService.instance.allKorvuAppearanceData[korvuID]) { }

    /// <summary>Currently unused.</summary>
    public Dictionary<string, string> GetDictionary() => new()
    {
        [AttributeTraits.Fur] = fur, [AttributeTraits.Clothes] = clothes, [AttributeTraits.Accessory] = accessory,
        [AttributeTraits.Eyes] = eyes, [AttributeTraits.Mouth] = mouth, [AttributeTraits.Headwear] = headwear,
    };

    public string GetValue(string trait) => GetLayer(trait);

    /// <param name="trait">The name of a layer in lower case, such as "fur".</param>
    public void SetValue(string trait, string value) => GetLayer(trait) = value;

    /// <summary>
    /// Returns a reference to the field itself, which lets SetValue assign to the result of the
    /// call.
    /// </summary>
    ref string GetLayer(string name)
    {
        // The accepted names are the field names, so renaming a field also changes the name that
        // callers must pass. Matching is case-sensitive.
        switch (name)
        {
            case nameof(background): return ref background;
            case nameof(fur): return ref fur;
            case nameof(clothes): return ref clothes;
            case nameof(accessory): return ref accessory;
            case nameof(eyes): return ref eyes;
            case nameof(mouth): return ref mouth;
            case nameof(headwear): return ref headwear;
            default: throw new ArgumentException($"A look has no layer '{name}'.", nameof(name));
        }
    }
}
