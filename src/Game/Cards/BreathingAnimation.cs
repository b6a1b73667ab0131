using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>Lets a fighter on the board breathe: it stretches slightly, at its own speed.</summary>
sealed class BreathingAnimation : Component
{
    const float StretchAmount = 0.016f, AverageSpeed = 2.4f, Feet = 0.5f - BoardLayout.Feet / BoardLayout.Height;

    readonly float phase = Random.Shared.NextSingle() * MathF.Tau,
        speed = AverageSpeed * (0.85f + 0.3f * Random.Shared.NextSingle());

    /// <summary>The parts that move. Their origin is at the fighter's feet.</summary>
    public SceneObject[] Parts = [];

    protected override void Update()
    {
        var stretch = StretchAmount * (float)Math.Sin(Time.Now * speed + phase);
        foreach (var part in Parts)
            (part.LocalScale, part.LocalPosition) =
                (new(1 - stretch * 0.6f, 1 + stretch, 1), new(0, -stretch * Feet * BoardLayout.Height, 0));
    }
}
