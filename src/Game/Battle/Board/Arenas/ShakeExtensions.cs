using Korvu.Engine.Tweens;

namespace Korvu.Cam;

static class ShakeExtensions
{
    /// <summary>Shakes an object around its position.</summary>
    /// <param name="strength">The maximum distance on each axis.</param>
    /// <param name="vibrato">The number of movements per second.</param>
    /// <param name="randomness">The random deviation of each movement in degrees.</param>
    /// <param name="snapping">Whether positions are rounded to whole units.</param>
    /// <param name="fadeOut">Whether the movements get smaller.</param>
    public static Tween ShakePosition(this SceneObject target, float duration, Vector3 strength, int vibrato,
        float randomness, bool snapping, bool fadeOut) =>
        Tween.Start(target, duration, () =>
        {
            var startPosition = target.LocalPosition;
            var movementCount = Math.Max(2, (int)MathF.Round(vibrato * duration));
            var (from, to, movementIndex, angle) = (Vector3.Zero, Vector3.Zero, -1, Random.Shared.NextSingle() * 360);
            return progress =>
            {
                var finishedMovements = progress * movementCount;
                while (movementIndex < (int)finishedMovements)
                {
                    movementIndex++;
                    from = to;
                    angle += 180 + (Random.Shared.NextSingle() * 2 - 1) * randomness;
                    var (sine, cosine) = MathF.SinCos(angle * MathF.PI / 180);
                    var size = fadeOut ? 1 - movementIndex / (float)movementCount : 1;
                    to = movementIndex >= movementCount - 1 ? Vector3.Zero
                        : new Vector3(cosine, MathF.Sin(angle), sine) * strength * size;
                }
                var offset = progress >= 1 ? Vector3.Zero : Vector3.Lerp(from, to, finishedMovements - movementIndex);
                target.LocalPosition = startPosition + (snapping ? Vector3.Round(offset) : offset);
            };
        }).WithEase(Ease.Linear);
}
