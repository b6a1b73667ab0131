/*
 * Lets a flat picture fall onto the mat, squash on landing, and then breathe and laugh in turns.
 * LoadTextures reads the two pictures first, and Add builds the objects from them. From then on a
 * single clock, timeSinceFallStart, determines the picture, shape and height in Update.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Creatures;
using Korvu.Records.Content;

namespace Korvu.Game.Startup;

/// <summary>A Korvu on the splash screen, shown as a picture because a 3D model would load too slowly.</summary>
sealed class SplashKorvu : Component
{
    const float WorldUnitsPerPixel = 0.00316f;
    const float FallDuration = 0.36f, FallHeight = 4.6f, LaughInterval = 4.2f, LaughDuration = 1.5f;

    readonly Material material = new("Friend", Shader.Unlit) { Blend = SurfaceBlend.Transparent };
    SceneObject pictureObject = null!;
    Texture calmTexture = null!, excitedTexture = null!;
    /// <summary>
    /// Starts at minus the delay, so it is negative while the Korvu still waits above the screen.
    /// </summary>
    float timeSinceFallStart, size = 1;

    /// <summary>
    /// The name of the mood is part of the file name, as in "friend-snow-Effort", so renaming an
    /// enum value breaks the loading.
    /// </summary>
    public static Task<(Texture Calm, Texture Excited)> LoadTextures(string name, Mood excitedMood) =>
        Task.Run(() => (LoadTexture("friend-" + name), LoadTexture($"friend-{name}-{excitedMood}")));

    /// <summary>
    /// Takes over both textures and disposes them with the component, so two Korvu must not share
    /// them.
    /// </summary>
    public static SplashKorvu Add(SceneObject parent, (Texture Calm, Texture Excited) textures, Vector3 position,
        float delay, float size = 1) =>
        new SceneObject("Friend", parent) { LocalPosition = position }.Add<SplashKorvu>(korvu =>
        {
            ((korvu.calmTexture, korvu.excitedTexture), korvu.timeSinceFallStart, korvu.size) =
                (textures, -delay, size);
            new SceneObject("Shadow", korvu.Object)
            {
                LocalPosition = new(0.22f, 0.03f, -0.04f), LocalScale = new(2.1f * size, 1, 0.9f * size),
            }.Add<MeshRenderer>(static renderer =>
                (renderer.Mesh, renderer.Material) = (Shapes.HorizontalPlane(), KorvuMaterials.GroundShadow));
            korvu.pictureObject = new SceneObject("Card", korvu.Object);
            korvu.pictureObject.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
                (Shapes.VerticalPlane(), korvu.material, 1));
            korvu.Object.Add<Dust>();
        });

    protected override void Update()
    {
        var previousTime = timeSinceFallStart;
        timeSinceFallStart += Time.Delta;
        var timeSinceLanding = timeSinceFallStart - FallDuration;
        // True in exactly one frame, the one in which the clock passes the landing.
        if (previousTime < FallDuration && timeSinceLanding >= 0)
            Get<Dust>()!.Emit();
        // The time offset keeps the Korvu from laughing and breathing in sync, because each texture has a different
        // width.
        var timeOffset = calmTexture.Width;
        // With a width of 500, the remainder at landing is 0.2, so the laugh goes on for 1.3
        // seconds.
        material.MainTexture = timeSinceLanding < 0 || (timeSinceLanding + timeOffset) % LaughInterval < LaughDuration
            ? excitedTexture : calmTexture;

        // Squaring the progress makes the fall accelerate: after half the time, the picture is
        // still 3.45 of 4.6 units up. The clamp holds it at the top during the delay and on the
        // ground afterwards.
        var fallProgress = Math.Clamp(timeSinceFallStart / FallDuration, 0, 1);
        // Starts at 0.2 and swings out quickly. Before the landing the exponential would be huge,
        // so stretch ignores it then.
        var landingSquash = 0.2f * MathF.Exp(-6 * timeSinceLanding) * MathF.Cos(17 * timeSinceLanding);
        var breath = 0.009f * MathF.Sin(timeSinceLanding * 2.6f + timeOffset);
        var stretch = timeSinceLanding < 0 ? 1.12f : 1 - landingSquash + breath;
        // Dividing by the root makes the picture narrower as it gets taller. At a stretch of 0.8
        // it is about 12 percent wider.
        var (width, height) =
            (calmTexture.Width * WorldUnitsPerPixel * size / MathF.Sqrt(stretch),
                calmTexture.Height * WorldUnitsPerPixel * size * stretch);
        (pictureObject.LocalScale, pictureObject.LocalPosition) =
            (new(width, height, 1), new(0, height / 2 + FallHeight * (1 - fallProgress * fallProgress), 0));
    }

    protected override void OnDestroy()
    {
        calmTexture.Dispose();
        excitedTexture.Dispose();
    }

    static Texture LoadTexture(string name) =>
        Texture.Read(Resources.GetFilePath($"{ContentFiles.DefaultFolder}/pictures/cast/{name}.webp"), mipmaps: false);
}
