using Korvu.Engine.Storage;
using Korvu.Game.Creatures;
using Korvu.Records.Content;

namespace Korvu.Game.Startup;

/// <summary>
/// One of the creatures on the splash screen. It consists of two pictures instead of a model, so that it is available
/// immediately.
/// </summary>
sealed class SplashCreature : Component
{
    /// <summary>The size of a pixel in world units.</summary>
    const float PixelSize = 0.00316f;

    const float FallTime = 0.36f, FallHeight = 4.6f, LaughInterval = 4.2f, LaughTime = 1.5f;

    readonly Material material = new("Friend", Shader.Unlit) { Blend = Blend.Transparent };
    SceneObject picture = null!;
    Texture calm = null!, excited = null!;
    float time, size = 1;

    /// <summary>Loads both pictures of a character on another thread.</summary>
    public static Task<(Texture Calm, Texture Excited)> Load(string name, Mood mood) =>
        Task.Run(() => (LoadTexture("friend-" + name), LoadTexture($"friend-{name}-{mood}")));

    public static SplashCreature Add(SceneObject mat, (Texture Calm, Texture Excited) pictures, Vector3 place,
        float delay, float size = 1) =>
        new SceneObject("Friend", mat) { LocalPosition = place }.Add<SplashCreature>(creature =>
        {
            ((creature.calm, creature.excited), creature.time, creature.size) = (pictures, -delay, size);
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
        var before = time;
        time += Time.Delta;
        var landed = time - FallTime;
        if (before < FallTime && landed >= 0)
            Get<Dust>()!.Emit();
        material.MainTexture = landed < 0 || (landed + calm.Width) % LaughInterval < LaughTime ? excited : calm;

        // The picture is stretched while falling, squashed when landing, and then moves slightly as if the creature
        // breathes.
        var fallProgress = Math.Clamp(time / FallTime, 0, 1);
        var stretch = landed < 0 ? 1.12f : 1 - 0.2f * MathF.Exp(-6 * landed) * MathF.Cos(17 * landed)
            + 0.009f * MathF.Sin(landed * 2.6f + calm.Width);
        var (width, height) =
            (calm.Width * PixelSize * size / MathF.Sqrt(stretch), calm.Height * PixelSize * size * stretch);
        (picture.LocalScale, picture.LocalPosition) =
            (new(width, height, 1), new(0, height / 2 + FallHeight * (1 - fallProgress * fallProgress), 0));
    }

    protected override void OnDestroy()
    {
        calm.Dispose();
        excited.Dispose();
    }

    static Texture LoadTexture(string name) =>
        Texture.Read(Resources.File($"{ContentFiles.DefaultFolder}/pictures/cast/{name}.webp"), mipmaps: false);
}
