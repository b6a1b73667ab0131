/*
 * Sets an image's alpha by assigning it a modified colour.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public static class ImageExtensions
{
    public static void SetAlpha(this Image _image, float _a) => _image.Color = _image.Color.WithAlpha(_a);
}
