/*
 * Photographs a temporary scene object and returns its pixels. Every path creates the subject,
 * lets a temporary camera render it into a texture, destroys both and then reads the texture.
 * RenderKorvu spreads this over several frames, whereas RenderTrait and RenderCroppedMesh finish
 * within the call. The cropped variants render at a fixed size and then cut off the transparent
 * edges. Where rendering yields no content, the result is a single pixel.
 */
using Korvu.Engine.Modelling;
using Korvu.Game.Creatures.Modelling;
using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// Renders pictures of Korvu and objects with a transparent background. A <see cref="Pose"/> also sets the camera.
/// </summary>
static class PictureRenderer
{
    const int WidthBeforeCropping = 1008, HeightBeforeCropping = 950;

    /// <summary>
    /// Subject and camera both use this position, far away from anything near the origin.
    /// </summary>
    static readonly Vector3 PositionAboveScene = new(0, 5000, 0);

    public static async Task<SKImage> RenderCroppedKorvu(Korvu_LocalData look, Pose pose)
    {
        using var picture = await RenderKorvu(look, pose, WidthBeforeCropping, HeightBeforeCropping);
        // Looking at nearly a million pixels would hold up the main thread, so it happens on
        // another one. The bitmap is disposed after that has finished.
        return await Task.Run(() => CropTransparentEdges(picture));
    }

    public static async Task<SKBitmap> RenderKorvu(Korvu_LocalData look, Pose pose, int width, int height)
    {
        // The meshes are prepared before the Korvu is created, and the work on the scene waits for
        // a frame with time left.
        await TraitMeshes.PrepareFor(look);
        await World.Current.MainThread.WaitUntilFrameHasTimeLeft();
        // There is no await between creating and destroying the Korvu, so it does not stay in the
        // scene for a later frame.
        using var texture = RenderToTextureAndDestroy(CreatePosedKorvu(look, pose).Object, pose, width, height);
        // Reading the content in the same frame would have to wait for the GPU. Without a window, there is no content.
        if (texture.HasContent)
            await World.Current.MainThread.NextFrame();
        return ReadPixels(texture);
    }

    public static SKBitmap RenderTrait(string category, string trait, Pose pose, int width, int height)
    {
        var appearance = new KorvuAppearance("", "", "", "", "", "", "");
        appearance.SetValue(category.ToLowerInvariant(), trait);
        var korvu = CreatePosedKorvu(new()
        {
            fur = appearance.fur, eyes = appearance.eyes, mouth = appearance.mouth,
            clothes = appearance.clothes, headwear = appearance.headwear, accessory = appearance.accessory,
        }, pose);
        // Fur is shown by the body itself, so the body stays visible for that category. For the
        // others it still covers the parts of the trait that lie behind it.
        if (category != AttributeTraits.Fur)
            foreach (var bodyRenderer in korvu.GetKorvuRenderData(KorvuRenders.Body)!)
                bodyRenderer.Material = InvisibleMaterial;
        return RenderAndDestroy(korvu.Object, pose, width, height);
    }

    /// <summary>An object with this material is invisible, but hides everything behind it.</summary>
    static Material InvisibleMaterial { get; } = new("Unseen", Shader.Unlit) { Color = Color.Clear };

    static KorvuController CreatePosedKorvu(Korvu_LocalData look, Pose pose)
    {
        var korvu = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, KorvuLayerMasks.KorvuRender,
            KorvuAnimationType.None).Instantiate<KorvuController>();
        (korvu.Object.LocalPosition, korvu.Object.LocalAngles) = (PositionAboveScene, new(0, 180 + pose.Yaw, 0));
        // The camera is on the negative Z side, so half a turn is added to the yaw.
        korvu.KorvuBuilderManager.BuildFullKorvu(look, force: false);
        var animator = korvu.korvuAnimationController.animator!;
        animator.Play(KorvuAnimationController.BasicIdleState);
        animator.Advance(seconds: 0);
        // The idle state gives the bones that the pose does not mention their angles. The animator
        // then has to stop, or it could overwrite the angles set below.
        animator.Enabled = false;
        animator.Get<KorvuFace>()!.Mood = pose.Mood;
        foreach (var bone in GetDescendants(korvu.Object))
        {
            // The angles replace those of the idle state and are not added to them. A bone name
            // that the model lacks has no effect.
            if (pose.BoneAngles.TryGetValue(bone.Name, out var angles))
                bone.LocalAngles = angles;
            if (pose.BoneScales.TryGetValue(bone.Name, out var scale))
                bone.LocalScale = new(scale);
        }
        // Props come after the bones, because a picture prop is placed by the final position of
        // its bone.
        foreach (var prop in pose.Props)
            if (prop.Picture is not null)
                AddPictureProp(prop, korvu.Object, pose);
            else
                AddMeshProp(prop, korvu.Object);
        return korvu;
    }

    static void AddMeshProp(Prop prop, SceneObject korvu)
    {
        // The two names with an asterisk stand for ready models, which ignore the prop's color.
        // Any other name must be that of an icon.
        var mesh = prop.Icon switch
        {
            "*can" => SharedPropModels.Can(),
            "*hammer" => SharedPropModels.Hammer(),
            _ => ExtrudeIcon(prop.Icon, prop.Color),
        };
        // The parent is the Korvu and not a bone, so the prop turns with the yaw but does not
        // follow a raised arm.
        var propObject = new SceneObject(prop.Icon, korvu)
        {
            LocalPosition = prop.Position, LocalAngles = prop.Angles, LocalScale = new(prop.Size),
        };
        AddMesh(propObject, mesh);
    }

    public static SKImage RenderCroppedMesh(Mesh mesh, Pose pose)
    {
        var meshObject = new SceneObject("Thing")
        {
            LocalPosition = PositionAboveScene, LocalAngles = new(0, pose.Yaw, pose.Tilt),
        };
        AddMesh(meshObject, mesh);
        // The mesh is already tilted, so the camera must not be tilted, too.
        using var picture = RenderAndDestroy(
            meshObject, pose with { Tilt = 0 }, WidthBeforeCropping, HeightBeforeCropping);
        return CropTransparentEdges(picture);
    }

    public static Mesh ExtrudeIcon(string icon, string color)
    {
        var baseColor = SKColor.Parse(color);
        return Relief.Create("Prop " + icon, bone: "Hips", Icons.Get(icon),
            plateColor: ToColor(baseColor.Darken(0.62f)), iconColor: ToColor(baseColor.Lighten(0.2f)), depth: 0.12f)
            .Build(Anatomy.Rig);

        static Color ToColor(SKColor color) => new Color32(color.Red, color.Green, color.Blue, 255);
    }

    /// <summary>
    /// The camera sees a single layer, so a mesh that is not on it would be missing from the
    /// picture.
    /// </summary>
    static void AddMesh(SceneObject target, Mesh mesh)
    {
        target.Layer = (int)KorvuLayerMasks.KorvuRender;
        target.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, KorvuMaterials.Wearables));
    }

    static void AddPictureProp(Prop prop, SceneObject korvu, Pose pose)
    {
        // Without a bone of that name, the prop is placed relative to the Korvu itself.
        var bone = GetDescendants(korvu).FirstOrDefault(child => child.Name == prop.BoneName) ?? korvu;
        var picture = prop.Picture!;
        // The offset turns with the Korvu, but the picture takes the rotation of the camera and
        // therefore faces it squarely. Of the prop's angles, just Z counts.
        var propObject = new SceneObject(prop.Icon, korvu)
        {
            Position = bone.Position + Vector3.Transform(prop.Position, korvu.Rotation),
            Rotation = GetCameraRotation(pose) * Angles.ToRotation(new(0, 0, prop.Angles.Z)),
            LocalScale = new(prop.Size), Layer = (int)KorvuLayerMasks.KorvuRender,
        };
        // The prop's picture is copied into a texture and not disposed here, so it still belongs
        // to whoever made the prop.
        var pictureTexture = Texture.Paint(prop.Icon, picture.Width, picture.Height,
            canvas => canvas.DrawImage(picture, 0, 0, default(SKSamplingOptions)));
        pictureTexture.Hold(propObject);
        propObject.Add<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Material) =
                (Shapes.VerticalPlane(), new Material(prop.Icon, Shader.Unlit)
                {
                    Blend = SurfaceBlend.Transparent, MainTexture = pictureTexture,
                }));
    }

    static Quaternion GetCameraRotation(Pose pose) => Angles.ToRotation(new(pose.CameraPitch, 0, pose.Tilt));

    static SKBitmap RenderAndDestroy(SceneObject subject, Pose pose, int width, int height)
    {
        using var texture = RenderToTextureAndDestroy(subject, pose, width, height);
        return ReadPixels(texture);
    }

    /// <summary>
    /// Destroys the subject, so callers must not use it afterwards. The texture is theirs to
    /// dispose.
    /// </summary>
    static RenderTexture RenderToTextureAndDestroy(SceneObject subject, Pose pose, int width, int height)
    {
        var cameraRotation = GetCameraRotation(pose);
        // The camera steps back from the point it looks at, against its own direction, so that
        // point stays in the center at any pitch. The default pose puts it at (0, 5001.35, -4.5).
        var camera = new SceneObject("Picture Camera")
        {
            LocalRotation = cameraRotation,
            LocalPosition = PositionAboveScene + new Vector3(0, pose.LookAtHeight, 0)
                - Vector3.Transform(Vector3.UnitZ, cameraRotation) * pose.CameraDistance,
        }.Add<Camera>();
        // A disabled camera leaves the rendering to the explicit call below.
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

    static SKBitmap ReadPixels(RenderTexture texture) =>
        texture.HasContent ? texture.ReadPixels() : new SKBitmap(1, 1);

    /// <summary>
    /// Pixels with an alpha of 20 or less count as empty, so faint edges are cut off, too. Four
    /// bytes per pixel with alpha last are expected.
    /// </summary>
    static SKImage CropTransparentEdges(SKBitmap picture)
    {
        // The limits start inside out, so that the first visible pixel sets all four. Right and
        // bottom are exclusive: a lone pixel at (10, 7) gives 10, 7, 11, 8.
        var (left, top, right, bottom) = (picture.Width, picture.Height, 0, 0);
        var pixels = picture.GetPixelSpan();
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
                if (pixels[y * picture.RowBytes + x * 4 + 3] > 20)
                    (left, top, right, bottom) =
                        (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        using var uncroppedPicture = SKImage.FromBitmap(picture);
        // If nothing is visible, left is still not below right, and one pixel is returned because
        // an empty area cannot be cut out.
        return left < right ? uncroppedPicture.Subset(new SKRectI(left, top, right, bottom))
            : uncroppedPicture.Subset(new SKRectI(0, 0, 1, 1));
    }

    /// <summary>
    /// Lists a child before its own descendants and leaves out the root. A search by name therefore
    /// finds the first match in that order.
    /// </summary>
    static IEnumerable<SceneObject> GetDescendants(SceneObject root) =>
        root.Children.SelectMany(child => GetDescendants(child).Prepend(child));
}
