/*
 * Scales StretchedParts along a sine wave and moves them to keep the feet still; a random phase
 * and speed keep fighters out of step.
 */
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>Makes a fighter on the board breathe, while its feet stay in place.</summary>
sealed class BreathingAnimation : Component
{
    const float MaxStretch = 0.016f, AverageRadiansPerSecond = 2.4f,
        FeetYFromCenter = BoardFaceLayout.Height / 2 - BoardFaceLayout.FeetFromTop;

    /// <summary>
    /// The speed lies between 2.04 and 2.76 radians per second.
    /// </summary>
    readonly float phase = Random.Shared.NextSingle() * MathF.Tau,
        radiansPerSecond = AverageRadiansPerSecond * (0.85f + 0.3f * Random.Shared.NextSingle());

    public SceneObject[] StretchedParts = [];

    protected override void Update()
    {
        var stretch = MaxStretch * (float)Math.Sin(Time.Now * radiansPerSecond + phase);
        // Scaling moves the feet by stretch * FeetYFromCenter, which the position subtracts again.
        foreach (var part in StretchedParts)
            (part.LocalScale, part.LocalPosition) =
                (new(1 - stretch * 0.6f, 1 + stretch, 1),
                    new(0, -stretch * FeetYFromCenter, 0));
    }
}
