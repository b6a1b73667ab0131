namespace Korvu.Game.Audio;

/// <summary>The fur, face and clothes of a creature. They do not influence any sounds yet.</summary>
public sealed class Au_KorvuID : Component
{
    public List<string> equippedItems = [];
    public string fur = "", eyes = "", mouth = "", clothes = "", headwear = "", accessory = "";

    public void UpdateItems()
    {
        if (equippedItems is [var first, var second, var third, var fourth, var fifth, var sixth, ..])
            (fur, eyes, mouth, clothes, headwear, accessory) = (first, second, third, fourth, fifth, sixth);
    }
}
