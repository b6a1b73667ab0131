using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>Stretches a fighter on the board slightly, as if it breathes. Its feet stay in place.</summary>
sealed class BreathingAnimation : Component
{
    const float StretchAmount = 0.016f, AverageSpeed = 2.4f,
        FeetFromCenter = BoardFaceLayout.Height / 2 - BoardFaceLayout.FeetY;

    readonly float phase = Random.Shared.NextSingle() * MathF.Tau,
        speed = AverageSpeed * (0.85f + 0.3f * Random.Shared.NextSingle());

    public SceneObject[] Parts = [];

    protected override void Update()
    {
        var stretch = StretchAmount * (float)Math.Sin(Time.Now * speed + phase);
        foreach (var part in Parts)
            (part.LocalScale, part.LocalPosition) =
                (new(1 - stretch * 0.6f, 1 + stretch, 1),
                    new(0, -stretch * FeetFromCenter, 0));
    }
}
