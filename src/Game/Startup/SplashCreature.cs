using Korvu.Engine.Storage;
using Korvu.Game.Creatures;
using Korvu.Records.Content;

namespace Korvu.Game.Startup;

/// <summary>
/// One of the creatures on the splash screen. It consists of two pictures instead of a 3D model, so that it appears
/// without a delay.
/// </summary>
sealed class SplashCreature : Component
{
    /// <summary>The size of a pixel in world units.</summary>
    const float PixelSize = 0.00316f;

    const float FallTime = 0.36f, FallHeight = 4.6f, LaughInterval = 4.2f, LaughTime = 1.5f;

    readonly Material material = new("Friend", Shader.Unlit) { Blend = SurfaceBlend.Transparent };
    SceneObject picture = null!;
    Texture calmTexture = null!, excitedTexture = null!;
    float elapsedTime, size = 1;

    /// <summary>Loads both pictures of a creature on another thread.</summary>
    public static Task<(Texture Calm, Texture Excited)> Load(string name, Mood mood) =>
        Task.Run(() => (LoadTexture("friend-" + name), LoadTexture($"friend-{name}-{mood}")));

    public static SplashCreature Add(SceneObject mat, (Texture Calm, Texture Excited) pictures, Vector3 position,
        float delay, float size = 1) =>
        new SceneObject("Friend", mat) { LocalPosition = position }.Add<SplashCreature>(creature =>
        {
            ((creature.calmTexture, creature.excitedTexture), creature.elapsedTime, creature.size) =
                (pictures, -delay, size);
            new SceneObject("Shadow", creature.Object)
            {
                LocalPosition = new(0.22f, 0.03f, -0.04f), LocalScale = new(2.1f * size, 1, 0.9f * size),
            }
                .Add<MeshRenderer>(static renderer => (renderer.Mesh, renderer.Material) =
                    (Shapes.Plane(), KorvuMaterials.GroundShadow));
            creature.picture = new SceneObject("Card", creature.Object);
            creature.picture.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
                (Shapes.VerticalPlane(), creature.material, 1));
            creature.Object.Add<Dust>();
        });

    protected override void Update()
    {
        var previousTime = elapsedTime;
        elapsedTime += Time.Delta;
        var timeSinceLanding = elapsedTime - FallTime;
        if (previousTime < FallTime && timeSinceLanding >= 0)
            Get<Dust>()!.Emit();
        // The width serves as an arbitrary offset that differs for each creature, so that they do not laugh and
        // breathe in sync.
        var timeOffset = calmTexture.Width;
        material.MainTexture = timeSinceLanding < 0 || (timeSinceLanding + timeOffset) % LaughInterval < LaughTime
            ? excitedTexture : calmTexture;

        // The picture is stretched while falling, squashed when landing, and then moves slightly as if the creature
        // breathes.
        var fallProgress = Math.Clamp(elapsedTime / FallTime, 0, 1);
        var stretch = timeSinceLanding < 0 ? 1.12f
            : 1 - 0.2f * MathF.Exp(-6 * timeSinceLanding) * MathF.Cos(17 * timeSinceLanding)
                + 0.009f * MathF.Sin(timeSinceLanding * 2.6f + timeOffset);
        var (width, height) =
            (calmTexture.Width * PixelSize * size / MathF.Sqrt(stretch),
                calmTexture.Height * PixelSize * size * stretch);
        (picture.LocalScale, picture.LocalPosition) =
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
