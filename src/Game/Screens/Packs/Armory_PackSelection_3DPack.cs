namespace Korvu.Game.Screens.Packs;

/// <summary>A pile of packs of one kind on the carousel.</summary>
public sealed class Armory_PackSelection_3DPack
{
    const int MaxShown = 3;

    readonly CardPack[] packs = new CardPack[MaxShown];

    public SceneObject packParent { get; private init; } = null!;

    /// <summary>The position of the carousel that centres this kind.</summary>
    public float packMiddlePoint { get; private init; }

    /// <summary>The position of the scroll strip that centres this kind, from 0 to 1.</summary>
    public float lerpValue { get; private init; }

    public string packItemID { get; private init; } = "";

    /// <summary>At most three packs are drawn.</summary>
    internal int Count
    {
        set
        {
            packs[0].IsOwned = value > 0;
            for (var i = 1; i < MaxShown; i++)
                packs[i].Object.SetActive(i < value);
        }
    }

    internal static Armory_PackSelection_3DPack AddTo(SceneObject carousel, PackKind kind, float place, float lerpValue)
    {
        var stand = new SceneObject(kind.ItemId, carousel) { Layer = carousel.Layer, LocalPosition = new(place, 0, 0) };
        var made = new Armory_PackSelection_3DPack
        {
            packParent = stand, packMiddlePoint = -place, lerpValue = lerpValue, packItemID = kind.ItemId,
        };
        for (var i = 0; i < MaxShown; i++)
        {
            made.packs[i] = CardPack.AddTo(stand, kind.Rarity, isActive: true);
            // The packs in the back lean to the left and to the right.
            var side = i == 0 ? 0 : i * 2 - 3;
            made.packs[i].Object.LocalPosition = new(side * 0.42f, 0, i * 0.22f);
            made.packs[i].Object.LocalAngles = new(0, side * -8, side * -11);
        }
        return made;
    }
}
