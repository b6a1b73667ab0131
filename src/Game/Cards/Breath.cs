using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>Lets a fighter on the board breathe: it stretches slightly, at its own speed.</summary>
sealed class Breath : Component
{
    const float Depth = 0.016f, Pace = 2.4f, Feet = 0.5f - BoardLayout.Feet / BoardLayout.Height;

    readonly float phase = Random.Shared.NextSingle() * MathF.Tau,
        pace = Pace * (0.85f + 0.3f * Random.Shared.NextSingle());

    /// <summary>The parts that move. Their origin is at the fighter's feet.</summary>
    public SceneObject[] Parts = [];

    protected override void Update()
    {
        var air = Depth * (float)Math.Sin(Time.Now * pace + phase);
        foreach (var part in Parts)
            (part.LocalScale, part.LocalPosition) =
                (new(1 - air * 0.6f, 1 + air, 1), new(0, -air * Feet * BoardLayout.Height, 0));
    }
}
