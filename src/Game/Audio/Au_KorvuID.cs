namespace Korvu.Game.Audio;

/// <summary>The fur, face and clothes of a Korvu. Currently unused.</summary>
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
