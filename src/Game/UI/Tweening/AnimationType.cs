namespace Korvu.Game.UI.Tweening;

/// <summary>
/// Types with the suffix To or Relative start at the current value. Types with the suffix From end at the current
/// value, and start at an offset from it.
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
