using Korvu.Engine.Modelling;
using Korvu.Game.Creatures.Modelling;
using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// Renders pictures of creatures and objects with a transparent background, in an empty part of the scene.
/// </summary>
static class PictureRenderer
{
    const int Width = 1008, Height = 950;

    static readonly Vector3 RenderPosition = new(0, 5000, 0);

    public static async Task<SKImage> RenderCroppedCreature(Korvu_LocalData look, Pose pose)
    {
        using var picture = await RenderCreature(look, pose, Width, Height);
        return await Task.Run(() => Crop(picture));
    }

    /// <summary>Renders a creature without cropping the picture, so that several pictures can be aligned.</summary>
    public static async Task<SKBitmap> RenderCreature(Korvu_LocalData look, Pose pose, int width, int height)
    {
        await TraitMeshes.CreateAll(look);
        await World.Current.MainThread.WaitUntilFrameHasTime();
        using var texture = RenderToTextureAndDestroy(CreatePosedCreature(look, pose).Object, pose, width, height);
        // Reading the picture immediately would have to wait for the GPU.
        if (texture.IsDrawable)
            await World.Current.MainThread.NextFrame();
        return ReadPixels(texture);
    }

    /// <summary>Renders a single trait. The body is invisible, but still hides what is behind it.</summary>
    public static SKBitmap RenderTrait(string category, string trait, Pose pose, int width, int height)
    {
        var look = new KorvuAppearance("", "", "", "", "", "", "");
        look.SetValue(category.ToLowerInvariant(), trait);
        var creature = CreatePosedCreature(new()
        {
            fur = look.fur, eyes = look.eyes, mouth = look.mouth,
            clothes = look.clothes, headwear = look.headwear, accessory = look.accessory,
        }, pose);
        if (category != AttributeTraits.Fur)
            foreach (var body in creature.GetKorvuRenderData(KorvuRenders.Body)!)
                body.Material = InvisibleMaterial;
        return RenderAndDestroy(creature.Object, pose, width, height);
    }

    /// <summary>An object with this material is invisible, but hides everything behind it.</summary>
    static Material InvisibleMaterial { get; } = new("Unseen", Shader.Unlit) { Color = Color.Clear };

    static KorvuController CreatePosedCreature(Korvu_LocalData look, Pose pose)
    {
        var creature = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, KorvuLayerMasks.KorvuRender,
            KorvuAnimationType.None)
            .Instantiate<KorvuController>();
        (creature.Object.LocalPosition, creature.Object.LocalAngles) = (RenderPosition, new(0, 180 + pose.Yaw, 0));
        creature.KorvuBuilderManager.BuildFullKorvu(look, force: false);
        var animator = creature.korvuAnimationController.animator!;
        animator.Play(KorvuAnimationController.BasicIdle);
        animator.Advance(0);
        animator.Enabled = false;
        animator.Get<KorvuFace>()!.Mood = pose.Mood;
        foreach (var bone in Descendants(creature.Object))
        {
            if (pose.BoneAngles.TryGetValue(bone.Name, out var angles))
                bone.LocalAngles = angles;
            if (pose.BoneScales.TryGetValue(bone.Name, out var size))
                bone.LocalScale = new(size);
        }
        foreach (var prop in pose.Props)
            if (prop.Picture is not null)
                AddPictureProp(prop, creature.Object, pose);
            else
                AddMeshProp(prop, creature.Object);
        return creature;
    }

    static void AddMeshProp(Prop prop, SceneObject creature)
    {
        var mesh = prop.Icon switch
        {
            "*can" => ObjectModels.Can(),
            "*hammer" => ObjectModels.Hammer(),
            _ => ExtrudeIcon(prop.Icon, prop.Color),
        };
        var item = new SceneObject(prop.Icon, creature)
        {
            LocalPosition = prop.Position, LocalAngles = prop.Angles, LocalScale = new(prop.Size),
        };
        AddMesh(item, mesh);
    }

    public static SKImage RenderCroppedMesh(Mesh mesh, Pose pose)
    {
        var item = new SceneObject("Thing")
        {
            LocalPosition = RenderPosition, LocalAngles = new(0, pose.Yaw, pose.PictureTilt),
        };
        AddMesh(item, mesh);
        using var picture = RenderAndDestroy(item, pose with { PictureTilt = 0 }, Width, Height);
        return Crop(picture);
    }

    /// <summary>Turns an icon into a solid object.</summary>
    public static Mesh ExtrudeIcon(string icon, string color)
    {
        var baseColor = SKColor.Parse(color);
        return Relief.Create("Prop " + icon, "Hips", Icons.Get(icon), ToColor(baseColor.Darken(0.62f)),
            ToColor(baseColor.Lighten(0.2f)),
            0.12f).Build(Anatomy.Rig);

        static Color ToColor(SKColor color) => new Color32(color.Red, color.Green, color.Blue, 255);
    }

    static void AddMesh(SceneObject item, Mesh mesh)
    {
        item.Layer = (int)KorvuLayerMasks.KorvuRender;
        item.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, KorvuMaterials.Wearables));
    }

    static void AddPictureProp(Prop prop, SceneObject creature, Pose pose)
    {
        var bone = Descendants(creature).FirstOrDefault(child => child.Name == prop.Bone) ?? creature;
        var picture = prop.Picture!;
        var item = new SceneObject(prop.Icon, creature)
        {
            Position = bone.Position + Vector3.Transform(prop.Position, creature.Rotation),
            Rotation = GetCameraRotation(pose) * Angles.ToRotation(new(0, 0, prop.Angles.Z)),
            LocalScale = new(prop.Size), Layer = (int)KorvuLayerMasks.KorvuRender,
        };
        var pictureTexture = Texture.Paint(prop.Icon, picture.Width, picture.Height,
            canvas => canvas.DrawImage(picture, 0, 0, default(SKSamplingOptions)));
        pictureTexture.Hold(item);
        item.Add<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Material) =
                (Shapes.VerticalPlane(), new Material(prop.Icon, Shader.Unlit)
                {
                    Blend = SurfaceBlend.Transparent, MainTexture = pictureTexture,
                }));
    }

    static Quaternion GetCameraRotation(Pose pose) => Angles.ToRotation(new(pose.CameraPitch, 0, pose.PictureTilt));

    static SKBitmap RenderAndDestroy(SceneObject subject, Pose pose, int width, int height)
    {
        using var texture = RenderToTextureAndDestroy(subject, pose, width, height);
        return ReadPixels(texture);
    }

    static RenderTexture RenderToTextureAndDestroy(SceneObject subject, Pose pose, int width, int height)
    {
        var cameraRotation = GetCameraRotation(pose);
        var camera = new SceneObject("Picture Camera")
        {
            LocalRotation = cameraRotation,
            LocalPosition = RenderPosition + new Vector3(0, pose.LookAtHeight, 0)
                - Vector3.Transform(Vector3.UnitZ, cameraRotation) * pose.CameraDistance,
        }.Add<Camera>();
        camera.Enabled = false;
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (pose.FieldOfView, 1u << (int)KorvuLayerMasks.KorvuRender, Color.Clear, Color.Clear);
        camera.Lighting.RimColor = new(0.34f, 0.3f, 0.24f);
        var texture = new RenderTexture("Portrait", width, height) { HasMipmaps = false };
        camera.Target = texture;
        camera.Render();
        camera.Object.DestroyNow();
        subject.DestroyNow();
        return texture;
    }

    /// <summary>Without a window nothing is drawn, so an empty picture is enough.</summary>
    static SKBitmap ReadPixels(RenderTexture texture) => texture.IsDrawable ? texture.ReadPixels() : new SKBitmap(1, 1);

    /// <summary>Crops the transparent edges.</summary>
    static SKImage Crop(SKBitmap picture)
    {
        var (left, top, right, bottom) = (picture.Width, picture.Height, 0, 0);
        var pixels = picture.GetPixelSpan();
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
                if (pixels[y * picture.RowBytes + x * 4 + 3] > 20)
                    (left, top, right, bottom) =
                        (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        using var whole = SKImage.FromBitmap(picture);
        return left < right ? whole.Subset(new SKRectI(left, top, right, bottom))
            : whole.Subset(new SKRectI(0, 0, 1, 1));
    }

    static IEnumerable<SceneObject> Descendants(SceneObject root) =>
        root.Children.SelectMany(child => Descendants(child).Prepend(child));
}
