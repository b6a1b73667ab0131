/*
 * Animates seven hearts around the owner by computing their positions and sizes from one clock.
 * OnCreate makes the child objects, OnEnable restarts the clock, and Update moves, scales and
 * hides the hearts.
 */
using Korvu.Engine.Modelling;

namespace Korvu.Game.Creatures;

/// <summary>Hearts that rise one after another, again and again.</summary>
public sealed class Hearts : Component
{
    const int HeartCount = 7;
    const float RiseHeight = 0.9f, RiseSeconds = 1.4f;

    /// <summary>
    /// Built once, on first use, and shared by all instances. One half of the heart is modelled and
    /// then mirrored.
    /// </summary>
    static readonly Lazy<Mesh> HeartMesh = new(() =>
        new Sculpture("Heart", meshCellSize: 0.049f) { BoneWeights = BoneWeights.ForSingleBone("Heart") }
            .Add("Heart", Color.Parse("#FF5C7A"), Solids.Ball(new(0.21f, 1.16f, 0), 0.27f)
                .Or(Solids.Capsule(new(0.2f, 1.12f, 0), new(0, 0.72f, 0), 0.24f, 0.06f), blendWidth: 0.08f)
                .OnBothSides()
                .Stretched(pivot: Vector3.UnitY, factors: new(1, 1, 0.6f)))
            .Build(new Rig().Add("Heart", parentName: null, position: default)));

    readonly SceneObject[] hearts = new SceneObject[HeartCount];
    float elapsedSeconds;

    protected override void OnCreate()
    {
        var material = new Material("Heart", Shader.Toon) { OutlineWidth = 0.014f };
        material.Set("_Gloss", 0.6f);
        for (var i = 0; i < HeartCount; i++)
        {
            hearts[i] = new SceneObject("Heart", Object) { Layer = Object.Layer };
            hearts[i].Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (HeartMesh.Value, material));
        }
    }

    protected override void OnEnable() => elapsedSeconds = 0;

    protected override void Update()
    {
        elapsedSeconds += Time.Delta;
        for (var i = 0; i < HeartCount; i++)
        {
            // Heart i starts i * 0.2 seconds late. At 1.3 seconds, heart 3 has 0.929 - 0.429 = 0.5
            // cycles behind it and is halfway up.
            var cycles = elapsedSeconds / RiseSeconds - i / (float)HeartCount;
            // Before its start, a heart at -0.1 cycles would get progress 0.9 and show near the
            // top, so its size is forced to 0.
            var isBeforeFirstRise = cycles < 0;
            var progress = cycles - MathF.Floor(cycles);
            // 2.4 radians are about 137.5 degrees, which keeps successive hearts well apart.
            var angle = i * 2.4f;
            // Grows to 0.24 in the first sixth of the rise, then swells from 85% on to nearly 0.24
            // * 1.3 = 0.312 before it starts again at 0.
            var size = isBeforeFirstRise ? 0
                : MathF.Min(progress * 6, 1) * (progress > 0.85f ? 1 + (progress - 0.85f) * 2 : 1) * 0.24f;
            // The middle of the mesh is at a height of 1, which becomes `size` when the heart is scaled.
            hearts[i].LocalPosition = new(MathF.Sin(angle) * 0.95f + MathF.Sin(progress * 9 + i) * 0.06f,
                progress * RiseHeight - size,
                MathF.Cos(angle) * 0.3f);
            hearts[i].LocalScale = new(size);
            hearts[i].SetActive(size > 0.01f);
        }
    }
}
