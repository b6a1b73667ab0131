namespace Korvu.Game.Screens.Packs;

/// <summary>A pile of card packs of one kind.</summary>
public sealed class Armory_PackSelection_3DPack
{
    const int MaxVisiblePacks = 3;

    readonly CardPack[] packs = new CardPack[MaxVisiblePacks];

    public SceneObject packParent { get; private init; } = null!;

    /// <summary>The X position of the carousel at which this pile is in the middle.</summary>
    public float packMiddlePoint { get; private init; }

    public float lerpValue { get; private init; }

    public string packItemID { get; private init; } = "";

    internal int Count
    {
        set
        {
            packs[0].IsInFullColor = value > 0;
            for (var i = 1; i < MaxVisiblePacks; i++)
                packs[i].Object.SetActive(i < value);
        }
    }

    internal static Armory_PackSelection_3DPack AddTo(SceneObject carousel, PackKind kind,
        float x, float lerpValue)
    {
        var packParent = new SceneObject(kind.ItemId, carousel)
        {
            Layer = carousel.Layer, LocalPosition = new(x, 0, 0),
        };
        var pile = new Armory_PackSelection_3DPack
        {
            packParent = packParent, packMiddlePoint = -x, lerpValue = lerpValue, packItemID = kind.ItemId,
        };
        for (var i = 0; i < MaxVisiblePacks; i++)
        {
            pile.packs[i] = CardPack.AddTo(packParent, kind.Rarity, isActive: true);
            // 0 for the front pack, -1 for the left pack and 1 for the right pack.
            var side = i == 0 ? 0 : i * 2 - 3;
            pile.packs[i].Object.LocalPosition = new(side * 0.42f, 0, i * 0.22f);
            pile.packs[i].Object.LocalAngles = new(0, side * -8, side * -11);
        }
        return pile;
    }
}
