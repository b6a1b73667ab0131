/*
 * Creates tweens that move, scale, rotate or fade an object. Each method passes Tween.Start a
 * function that reads the start value once the delay is over and returns the setter for each
 * frame. The setters write absolute values, so of two running tweens for the same property, the
 * one that is stepped later wins. Vectors and alpha are interpolated linearly, while rotations go
 * through InterpolateRotation.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Tweens;

/// <summary>Common animations. A delayed one starts from the values that the object has after the delay.</summary>
public static class TweenExtensions
{
    extension(SceneObject target)
    {
        public Tween MoveTo(Vector3 position, float seconds) =>
            target.ChangeTo(seconds, () => target.Position, value => target.Position = value, position);

        public Tween MoveLocalTo(Vector3 position, float seconds) =>
            target.ChangeTo(seconds, () => target.LocalPosition, value => target.LocalPosition = value, position);

        public Tween ScaleTo(Vector3 scale, float seconds) =>
            target.ChangeTo(seconds, () => target.LocalScale, value => target.LocalScale = value, scale);

        public Tween ScaleTo(float scale, float seconds) => target.ScaleTo(new Vector3(scale), seconds);

        public Tween RotateTo(Quaternion rotation, float seconds) => Tween.Start(target, seconds, () =>
        {
            var from = target.Rotation;
            return amount => target.Rotation = InterpolateRotation(from, rotation, amount);
        });

        public Tween RotateLocalTo(Quaternion rotation, float seconds) => Tween.Start(target, seconds, () =>
        {
            var from = target.LocalRotation;
            return amount => target.LocalRotation = InterpolateRotation(from, rotation, amount);
        });

        public void KillTweens() => target.Scene.World.Tweens.KillTweensOf(target);

        // An amount outside 0 to 1 overshoots: from 10 to 20, an amount of 1.1 gives 21.
        Tween ChangeTo(float seconds, Func<Vector3> get, Action<Vector3> set, Vector3 to) =>
            Tween.Start(target, seconds, () =>
            {
                var from = get();
                return amount => set(from + (to - from) * amount);
            });
    }

    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Tween.Start(group.Object, seconds, () =>
        {
            // Set only after the delay, and left on when the fade ends.
            group.FadesAsOne = true;
            var from = group.Alpha;
            return amount => group.Alpha = from + (alpha - from) * amount;
        });

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Tween.Start(graphic.Object, seconds, () =>
        {
            var from = graphic.Color.A;
            // Reads the colour again in each frame, so a colour that other code sets during the
            // fade is picked up.
            return amount => graphic.Color = graphic.Color.WithAlpha(from + (alpha - from) * amount);
        });

    public static Tween MoveAnchoredPositionTo(this RectTransform rect, Vector2 position, float seconds) =>
        Tween.Start(rect.Object, seconds, () =>
        {
            var from = rect.AnchoredPosition;
            return amount => rect.AnchoredPosition = from + (position - from) * amount;
        });

    /// <param name="amount">Can be below 0 or above 1, because some easing functions overshoot.</param>
    static Quaternion InterpolateRotation(Quaternion from, Quaternion to, float amount)
    {
        // The rotation that leads from one to the other: difference * from equals to. A quaternion
        // and its negation are the same rotation, so a turn of 270 degrees, with a W of about
        // -0.71, becomes one of 90 degrees the other way.
        var difference = Quaternion.Normalize(to * Quaternion.Inverse(from));
        // Rotates in the shorter direction.
        if (difference.W < 0)
            difference = -difference;
        // W is the cosine of half the angle. Rounding can push it slightly above 1, where Acos
        // would return NaN.
        var halfAngle = MathF.Acos(Math.Clamp(difference.W, -1, 1));
        // For such a small angle, the division by the sine below would be inexact or by zero.
        if (halfAngle < 1e-4f)
            return to;
        var axis = new Vector3(difference.X, difference.Y, difference.Z) / MathF.Sin(halfAngle);
        return Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), halfAngle * 2 * amount) * from;
    }
}
