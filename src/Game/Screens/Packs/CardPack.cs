/*
 * Builds a pack as a scene object from two meshes, the pouch and its strip, with three cards
 * inside, and poses them for a given tear progress. AddTo creates the parts and closes the pack;
 * after that, TearProgress moves the parts and IsInFullColor swaps their material. Full-colour
 * materials are kept in a static cache by rarity, so packs of the same rarity share one.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Packs;

/// <summary>A 3D pack of cards that can be torn open.</summary>
sealed class CardPack : Component
{
    /// <summary>
    /// The ratio of 3:4 is that of the pack mesh (1.275 by 1.7), so the artwork is not stretched.
    /// </summary>
    const int TextureWidth = 600, TextureHeight = 800;
    const float CardWidth = 0.92f, CardHeight = 1.29f;

    static readonly Dictionary<CardPackRarityEnum, Material> MaterialsByRarity = [];

    readonly List<SceneObject> cards = [];
    MeshRenderer body = null!, strip = null!;

    CardPackRarityEnum Rarity { get; set; }

    /// <summary>From 0 (closed) to 1 (open).</summary>
    public float TearProgress
    {
        set
        {
            // The strip reaches from the top of the pack (texture coordinate V = 0) to the tear line.
            const float stripCenterV = PackMesh.TearLineV / 2;
            var closedStripCenterY = PackMesh.GetHeightAboveBottom(stripCenterV);
            // At 0 the strip closes the pack. It first rises by up to 0.03 (at 0.125), then falls:
            // at 1 it is 1.5 lower and 1.25 to the side.
            strip.Object.LocalPosition = new(
                value * 1.25f, closedStripCenterY + value * 0.5f - value * value * 2, value * -0.25f);
            strip.Object.LocalAngles = new(value * 40, value * 30, -value * 200);
            for (var i = 0; i < cards.Count; i++)
            {
                cards[i].SetActive(value > 0.15f);
                // At 0 the cards end at a height of 1.33, below the tear line at 1.428. At 1 the
                // outer two have risen by 0.3 and the middle one by 0.42.
                cards[i].LocalPosition = new((i - 1) * 0.16f * value,
                    CardHeight / 2 + 0.04f + value * (0.3f + i % 2 * 0.12f), (i - 1) * 0.02f);
                cards[i].LocalAngles = new(0, 0, (1 - i) * 9 * value);
            }
        }
    }

    public bool IsInFullColor
    {
        set => body.Material = strip.Material = value ? GetMaterial(Rarity) : GetSilhouette(Rarity);
    }

    public static CardPack AddTo(SceneObject parent, CardPackRarityEnum rarity, bool isActive = false) =>
        new SceneObject($"{rarity}", parent, isActive) { Layer = parent.Layer }.Add<CardPack>(pack =>
        {
            pack.Rarity = rarity;
            pack.body = AddPart("Pouch", PackMesh.Pouch);
            pack.strip = AddPart("Strip", PackMesh.Strip);
            for (var i = 0; i < 3; i++)
            {
                var card = AddPart("Card", Shapes.VerticalPlane());
                (card.Material, card.Object.LocalScale) = (CardBacks.Material(id: 0), new(CardWidth, CardHeight, 1));
                pack.cards.Add(card.Object);
            }
            pack.TearProgress = 0;

            MeshRenderer AddPart(string name, Mesh mesh) =>
                new SceneObject(name, pack.Object) { Layer = parent.Layer }
                    .Add<MeshRenderer>(part => part.Mesh = mesh);
        });

    protected override void OnEnable()
    {
        // Picks full colour only if no material was set before, so a silhouette survives being
        // enabled again.
        if (body.Material is null)
            IsInFullColor = true;
    }

    static Material GetSilhouette(CardPackRarityEnum rarity)
    {
        // The tint goes on a clone, because the cached material is shared with packs in full
        // colour.
        var silhouette = GetMaterial(rarity).Clone();
        silhouette.Color = Color.Parse("#3E2484");
        return silhouette;
    }

    static Material GetMaterial(CardPackRarityEnum rarity)
    {
        if (MaterialsByRarity.TryGetValue(rarity, out var material))
            return material;
        material = new Material("Foil", Shader.Toon)
        {
            IsTwoSided = true, Shadow = ShadowMode.Cast,
            MainTexture = Texture.PaintInBackground($"Pack {rarity}", TextureWidth, TextureHeight, canvas =>
            {
                new PackArtwork(rarity).Paint(canvas, new SKRect(0, 0, TextureWidth, TextureHeight));
                using var outline = Skia.RoundRect(Skia.Rect(0, 0, TextureWidth, TextureHeight), radius: 0);
                canvas.Stroke(outline, Skia.Ink, 16);
            }),
        };
        material.Set("_Gloss", 0f);
        return MaterialsByRarity[rarity] = material;
    }
}
