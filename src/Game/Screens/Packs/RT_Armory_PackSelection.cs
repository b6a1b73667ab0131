/*
 * Renders the carousel of pack piles with its own camera into a texture, which the panel shows as
 * an image. The template builds the camera, one pile for each pack kind and some glitter. From
 * then on lerpValue is the only input: the panel writes it, and Update derives from it the
 * carousel's position and the size and motion of each pile.
 */
using Korvu.Engine.Effects;

namespace Korvu.Game.Screens.Packs;

/// <summary>Draws the card packs that <see cref="PNL_Armory_PackSelection"/> shows.</summary>
public sealed class RT_Armory_PackSelection : Component
{
    const int Layer = (int)KorvuLayerMasks.KorvuRender;
    const float PackSpacing = 2.05f;

    public SceneObject moveAbleTransform = null!;
    public List<Armory_PackSelection_3DPack> all3DPacks = [];
    public Vector3 minScale = new(0.62f), maxScale = Vector3.One, startPos, endPos;

    /// <summary>The scroll position, from 0 at the first pack to 1 at the last.</summary>
    public float lerpValue;

    public RenderTexture Picture { get; } = new("Packs", 2400, 900) { UsesCanvasUnits = true, HasMipmaps = false };

    public static Template Template { get; } = new("Pack Selection", static root =>
    {
        root.Layer = Layer;
        // The camera draws only this layer, so each object here must be put on it. The clear
        // background lets the panel's own background show through.
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.72f, -6.4f), LocalAngles = new(7, 0, 0),
        }.Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (23, 1u << Layer, Color.Clear, Color.Clear);
        camera.Lighting = new()
        {
            ShadeColor = new(0.66f, 0.46f, 0.78f), RimColor = new(0.95f, 0.6f, 0.25f),
            TowardsLight = Vector3.Normalize(new(-0.8f, 0.5f, -0.5f)),
        };
        root.Add<RT_Armory_PackSelection>(selection =>
        {
            camera.Target = selection.Picture;
            selection.Picture.Hold(selection);
            selection.moveAbleTransform = new SceneObject("Carousel", root) { Layer = Layer };
            // Three kinds stand at X = 0, 2.05 and 4.1 with lerpValue 0, 0.5 and 1. The division
            // needs at least two kinds.
            for (var i = 0; i < PackKind.All.Count; i++)
                selection.all3DPacks.Add(Armory_PackSelection_3DPack.AddTo(
                    selection.moveAbleTransform, PackKind.All[i], i * PackSpacing,
                    lerpValue: i / (PackKind.All.Count - 1f)));
            var position = selection.moveAbleTransform.LocalPosition;
            (selection.startPos, selection.endPos) = (position with { X = selection.all3DPacks[0].packMiddlePoint },
                position with { X = selection.all3DPacks[^1].packMiddlePoint });
            AddGlitter(root);
        });
    });

    protected override void Update()
    {
        // Halfway, X is -2.05, which brings the second pile to the middle. The clamp holds the
        // carousel at its ends when the scroll view is pulled beyond them.
        moveAbleTransform.LocalPosition = Vector3.Lerp(startPos, endPos, Math.Clamp(lerpValue, 0, 1));
        // The remainder is taken before the cast, because a large float would lose the fine steps
        // of the animation.
        var time = (float)(Time.Now % 1000);
        foreach (var pack in all3DPacks)
        {
            // Neighbours are 0.5 apart with three kinds, so doubling gives 1 for the pile next to
            // the middle one: it is at its smallest and does not move.
            var distanceToMiddle = Math.Clamp(MathF.Abs(pack.lerpValue - lerpValue) * 2, 0, 1);
            pack.packParent.LocalScale = Vector3.Lerp(maxScale, minScale, distanceToMiddle);
            // The cut-off sine makes the pile hop during half of each period and rest during the
            // other.
            var (turn, hop) = (MathF.Sin(time * 1.1f), MathF.Max(0, MathF.Sin(time * 2.2f)));
            pack.packParent.LocalAngles = new(0, turn * 9 * (1 - distanceToMiddle), 0);
            pack.packParent.LocalPosition =
                pack.packParent.LocalPosition with { Y = hop * 0.05f * (1 - distanceToMiddle) };
        }
    }

    protected override void OnDestroy() => Picture.Dispose();

    /// <summary>
    /// Attached to the root and not to the carousel, so the stars stay in the middle while the
    /// packs move past.
    /// </summary>
    static void AddGlitter(SceneObject root) =>
        new SceneObject("Glitter", root) { Layer = Layer, LocalPosition = new(0, 0.9f, -0.4f) }
            .Add<ParticleSystem>(static stars =>
            {
                (stars.Loops, stars.IsPrewarmed, stars.ParticlesPerSecond, stars.Lifetime, stars.Size, stars.Speed) =
                    (true, true, 7, (0.7f, 1.4f), (0.05f, 0.13f), 0.05f);
                (stars.EmissionShape, stars.Spin, stars.Pictures) =
                    (EmissionShapes.Box(new(1.9f, 1.9f, 0)), (-60, 60), [ParticlePictures.Star]);
                stars.Colors = [Color.Parse("#FFF3C0"), Color.Parse("#FFC93C")];
                stars.ColorOverLife = new((0, Color.Clear), (0.4f, Color.White), (1, Color.Clear));
            });
}
