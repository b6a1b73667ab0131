namespace Korvu.Game.Audio;

/// <summary>Stores the names of a Korvu's traits, but nothing reads them.</summary>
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
