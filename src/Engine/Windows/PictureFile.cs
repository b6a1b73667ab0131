/*
 * Saves a bitmap as a PNG file, creates missing folders and replaces an existing file.
 */
using SkiaSharp;

namespace Korvu.Engine.Windows;

public static class PictureFile
{
    public static void SavePng(this SKBitmap picture, string path)
    {
        // GetFullPath gives even a bare file name a folder.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var stream = File.Create(path);
        using var pixels = picture.PeekPixels();
        // A higher compression would take five times as long.
        pixels.Encode(stream, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1));
    }
}
