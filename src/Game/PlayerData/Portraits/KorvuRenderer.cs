/*
 * Composes a flat portrait from seven stacked picture planes and draws it with one camera into a
 * texture. GetPlayerKorvu and GetPlaceholderKorvu choose an appearance and pass it to
 * GenerateKorvu, which returns the stored texture or sets the planes, renders once and stores the
 * result. The planes and the camera are shared by all portraits, so each render must set every
 * plane again. Instance creates the scene object on first use and keeps it across scenes.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.PlayerData;

/// <summary>Draws flat portraits of Korvu. Currently, no screen shows them.</summary>
public sealed class KorvuRenderer : Component
{
    const int TextureSize = 256;

    static readonly KorvuAppearance PlaceholderAppearance = new(
        _background: KorvuAppearance.None, _fur: "Orange", _clothes: "Dev", _accessory: KorvuAppearance.None,
        _eyes: "Crosseyed", _mouth: "Normal", _headwear: "Wizard Hat");

    static readonly Vector3 PositionFarFromOtherObjects = new(0, -3000, 0);

    static KorvuRenderer? instance;

    /// <summary>
    /// Keys are compared by reference, so two appearance objects with equal traits get separate
    /// textures.
    /// </summary>
    readonly Dictionary<KorvuAppearance, RenderTexture> generatedKorvus = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Keeps one appearance object per Korvu ID. Without it, GetPlayerKorvu would pass a new object
    /// each time and never find its texture in generatedKorvus.
    /// </summary>
    readonly Dictionary<int, KorvuAppearance> appearancesByKorvuId = [];
    MeshRenderer backgroundSprite = null!, furSprite = null!, clothesSprite = null!, accessorySprite = null!,
        eyesSprite = null!, mouthSprite = null!, headwearSprite = null!;
    Camera renderCamera = null!;

    public static KorvuRenderer Instance
    {
        get
        {
            // A destroyed instance counts as missing, so a new one with empty caches replaces it.
            if (instance.IsAlive())
                return instance;
            var rendererObject = new SceneObject("Korvu Portraits") { LocalPosition = PositionFarFromOtherObjects };
            rendererObject.KeepAcrossScenes();
            return instance = rendererObject.Add<KorvuRenderer>();
        }
    }

    public Korvu_LocalData GetKorvuData(int id) => KorvuRenderer3D.Instance.GetKorvuData(id);

    public RenderTexture GetPlayerKorvu()
    {
        // Without a current deck the ID is 0. An ID that the inventory lacks leads to the
        // placeholder.
        var korvuId = CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0;
        if (KorvuService.instance.GetFullKorvuItemFromInventory(korvuId) is null)
            return GetPlaceholderKorvu();
        if (!appearancesByKorvuId.TryGetValue(korvuId, out var appearance))
            appearancesByKorvuId[korvuId] = appearance = new KorvuAppearance(korvuId);
        return GenerateKorvu(appearance);
    }

    public RenderTexture GetPlaceholderKorvu() => GenerateKorvu(PlaceholderAppearance);

    public RenderTexture GenerateKorvu(KorvuAppearance appearance)
    {
        // A disposed texture can't be shown, so it is drawn again and its entry is overwritten.
        if (generatedKorvus.TryGetValue(appearance, out var portrait) && !portrait.IsDisposed)
            return portrait;
        SetTraitTexture(backgroundSprite, "Backgrounds", appearance.background);
        SetTraitTexture(furSprite, "Fur", appearance.fur);
        SetTraitTexture(clothesSprite, "Clothes", appearance.clothes);
        SetTraitTexture(accessorySprite, "Accessory", appearance.accessory);
        SetTraitTexture(eyesSprite, "Eyes", appearance.eyes);
        SetTraitTexture(mouthSprite, "Mouth", appearance.mouth);
        SetTraitTexture(headwearSprite, "Headwear", appearance.headwear);
        renderCamera.Target = generatedKorvus[appearance] = new RenderTexture("Portrait", TextureSize, TextureSize);
        renderCamera.Render();
        return generatedKorvus[appearance];
    }

    protected override void OnCreate()
    {
        TraitPictures.Register();
        (backgroundSprite, furSprite, clothesSprite, accessorySprite, eyesSprite, mouthSprite, headwearSprite) =
            (AddPlane(0), AddPlane(1), AddPlane(2), AddPlane(3), AddPlane(4), AddPlane(5), AddPlane(6));
        renderCamera = new SceneObject("Camera", Object) { LocalPosition = new(0, 0, -5) }.Add<Camera>(static camera =>
        {
            (camera.IsOrthographic, camera.OrthographicSize, camera.LayerMask) =
                (true, 0.5f, 1u << (int)KorvuLayerMasks.KorvuRender);
            (camera.TopColor, camera.BottomColor) = (Color.Clear, Color.Clear);
        });
        // The camera draws only when GenerateKorvu calls Render. Otherwise it could redraw the
        // last target with planes already set for another portrait.
        renderCamera.Enabled = false;
    }

    /// <summary>
    /// A higher order belongs to a trait nearer the front: the background has 0 and the headwear 6.
    /// The layer matches the camera's mask, without which the plane would not be drawn.
    /// </summary>
    MeshRenderer AddPlane(int order) =>
        new SceneObject("Layer", Object) { Layer = (int)KorvuLayerMasks.KorvuRender }.Add<MeshRenderer>(plane =>
            (plane.Mesh, plane.Material, plane.Order) =
                (Shapes.VerticalPlane(),
                    new Material("Portrait", Shader.Unlit) { Blend = SurfaceBlend.Transparent }, order));

    static void SetTraitTexture(MeshRenderer plane, string folder, string trait)
    {
        var picture = trait == KorvuAppearance.None ? null : Resources.Load<Texture>($"KorvuArt/{folder}/{trait}");
        plane.Material!.MainTexture = picture;
        // Hiding the plane keeps a trait of the previous portrait out of this one.
        plane.Object.SetActive(picture is not null);
    }
}
