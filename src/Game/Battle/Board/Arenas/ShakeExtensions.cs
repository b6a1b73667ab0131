using Korvu.Engine.Tweens;

namespace Korvu.Cam;

static class ShakeExtensions
{
    /// <summary>Throws an object about its place, from one side to the other.</summary>
    /// <param name="strength">How far it goes along each axis.</param>
    /// <param name="vibrato">Throws a second.</param>
    /// <param name="randomness">Degrees by which a throw may miss the opposite side.</param>
    /// <param name="snapping">Whether it rests only at whole units.</param>
    /// <param name="fadeOut">Whether the throws become smaller.</param>
    public static Tween ShakePosition(this SceneObject target, float duration, Vector3 strength, int vibrato, float randomness, bool snapping, bool fadeOut) =>
        Tween.Of(target, duration, () =>
        {
            var home = target.LocalPosition;
            var throws = Math.Max(2, (int)MathF.Round(vibrato * duration));
            var (from, to, current, angle) = (Vector3.Zero, Vector3.Zero, -1, Random.Shared.NextSingle() * 360);
            return amount =>
            {
                var at = amount * throws;
                while (current < (int)at)
                {
                    current++;
                    from = to;
                    angle += 180 + (Random.Shared.NextSingle() * 2 - 1) * randomness;
                    var (sine, cosine) = MathF.SinCos(angle * MathF.PI / 180);
                    var size = fadeOut ? 1 - current / (float)throws : 1;
                    to = current >= throws - 1 ? Vector3.Zero : new Vector3(cosine, MathF.Sin(angle), sine) * strength * size;
                }
                var offset = amount >= 1 ? Vector3.Zero : Vector3.Lerp(from, to, at - current);
                target.LocalPosition = home + (snapping ? Vector3.Round(offset) : offset);
            };
        }).With(Ease.Linear);
}
