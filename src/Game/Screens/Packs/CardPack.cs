using SkiaSharp;

namespace Korvu.Game.Screens.Packs;

/// <summary>A 3D pack of cards that stands upright. It can be torn open, and then shows three cards.</summary>
sealed class CardPack : Component
{
    const int TextureWidth = 600, TextureHeight = 800;
    const float CardWidth = 0.92f, CardHeight = 1.29f;

    static readonly Dictionary<CardPackRarityEnum, Material> MaterialsByKind = [];

    readonly List<SceneObject> cards = [];
    MeshRenderer body = null!, strip = null!;

    CardPackRarityEnum Kind { get; set; }

    /// <summary>
    /// How far the upper strip has been torn off, from 0 (closed) to 1 (the strip lies on the floor).
    /// </summary>
    public float TearProgress
    {
        set
        {
            strip.Object.LocalPosition = new(value * 1.25f,
                PackMesh.GetHeight(PackMesh.TearLine / 2) + value * 0.5f - value * value * 2, value * -0.25f);
            strip.Object.LocalAngles = new(value * 40, value * 30, -value * 200);
            for (var i = 0; i < cards.Count; i++)
            {
                cards[i].SetActive(value > 0.15f);
                cards[i].LocalPosition = new((i - 1) * 0.16f * value,
                    CardHeight / 2 + 0.04f + value * (0.3f + i % 2 * 0.12f), (i - 1) * 0.02f);
                cards[i].LocalAngles = new(0, 0, (1 - i) * 9 * value);
            }
        }
    }

    /// <summary>Whether the player owns such a pack. If not, only a dark silhouette is shown.</summary>
    public bool IsOwned
    {
        set => body.Material = strip.Material = value ? GetMaterial(Kind) : GetSilhouette(Kind);
    }

    public static CardPack AddTo(SceneObject stand, CardPackRarityEnum kind, bool isActive = false) =>
        new SceneObject($"{kind}", stand, isActive) { Layer = stand.Layer }.Add<CardPack>(pack =>
        {
            pack.Kind = kind;
            pack.body = AddPart("Pouch", PackMesh.Pouch);
            pack.strip = AddPart("Strip", PackMesh.Strip);
            for (var i = 0; i < 3; i++)
            {
                var card = AddPart("Card", Shapes.VerticalPlane());
                (card.Material, card.Object.LocalScale) = (CardBacks.Material(0), new(CardWidth, CardHeight, 1));
                pack.cards.Add(card.Object);
            }
            pack.TearProgress = 0;

            MeshRenderer AddPart(string name, Mesh mesh) =>
                new SceneObject(name, pack.Object) { Layer = stand.Layer }.Add<MeshRenderer>(part => part.Mesh = mesh);
        });

    protected override void OnEnable()
    {
        if (body.Material is null)
            IsOwned = true;
    }

    static Material GetSilhouette(CardPackRarityEnum kind)
    {
        var silhouette = GetMaterial(kind).Clone();
        silhouette.Color = Color.Parse("#3E2484");
        return silhouette;
    }

    static Material GetMaterial(CardPackRarityEnum kind)
    {
        if (MaterialsByKind.TryGetValue(kind, out var material))
            return material;
        material = new Material("Foil", Shader.Toon)
        {
            IsTwoSided = true, Shadow = ShadowMode.Cast,
            MainTexture = Texture.PaintInBackground($"Pack {kind}", TextureWidth, TextureHeight, canvas =>
            {
                new PackArtwork(kind).Paint(canvas, new SKRect(0, 0, TextureWidth, TextureHeight));
                // The texture contains the outline, because the flat edges of the mesh have none.
                using var outline = Skia.RoundRect(Skia.Rect(0, 0, TextureWidth, TextureHeight), 0);
                canvas.Stroke(outline, Skia.Ink, 16);
            }),
        };
        // The texture already contains highlights, so the shader adds none.
        material.Set("_Gloss", 0f);
        return MaterialsByKind[kind] = material;
    }
}
