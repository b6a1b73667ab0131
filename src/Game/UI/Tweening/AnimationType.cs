namespace Korvu.Game.UI.Tweening;

/// <summary>
/// Most types go from <see cref="TweenData.From"/> to <see cref="TweenData.To"/>. Types that end with "To" start at
/// the current value. Types that end with "Relative" start there as well, and change it by To. Types that end with
/// "From" start at the current value plus From, and end at the current value.
/// </summary>
public enum AnimationType
{
    None = 0,
    Sequence = 1,
    Scale = 100,
    ScaleUniform = 101,
    ScaleUniformTo = 102,
    Translate = 200,
    TranslateLocal = 201,
    TranslateRelative = 202,
    TranslateTo = 203,
    TranslateRelativeFrom = 204,
    TranslateLocalFrom = 205,
    TranslateAnchoredPosition = 206,
    Rotate = 300,
    RotateLocal = 301,
    RotateZ = 302,
    RotateZLocal = 303,
    RotateZRelative = 304,
    Fade = 400,
    Custom = 999999,
}
