/*
 * Holds a picture first as pixels in memory and then as a texture on the graphics card. Pixels
 * come from a paint function, a background task, a file or SetPixels, and wait in pendingPixels
 * until UploadPart has sent them row by row. TextureUploads calls UploadPart in small portions,
 * while GetTextureId sends everything that is left at once. An id counts only together with its
 * windowNumber; after a change of window, createPixels makes the content again if it is set.
 * Holders decide whether Textures.UnloadUnused may dispose the texture.
 */
using Korvu.Engine.Storage;
using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>A picture on the graphics card. Code that shows a texture must <see cref="Hold"/> it.</summary>
public class Texture : IDisposable
{
    const int MagFilter = 0x2800, MinFilter = 0x2801, WrapHorizontally = 0x2802, WrapVertically = 0x2803;
    const int Linear = 0x2601, Nearest = 0x2600, MippedLinear = 0x2701, Repeated = 0x2901, Clamped = 0x812F;

    readonly List<object> holders = [];
    /// <summary>
    /// Set while rows still have to be uploaded. The texture owns this bitmap and disposes it after
    /// the last row.
    /// </summary>
    SKBitmap? pendingPixels;
    Task<SKBitmap>? paintTask;
    /// <summary>
    /// Kept after the upload so that the content can be made again in a new window. It is null for
    /// a texture that was only filled through SetPixels.
    /// </summary>
    Func<SKBitmap>? createPixels;
    /// <summary>
    /// Counts the rows of pendingPixels, from the top, that are already on the graphics card.
    /// </summary>
    int uploadedRowCount;
    uint id;

    /// <summary>The <see cref="id"/> is only valid in the window with this number.</summary>
    int windowNumber;

    public Texture(string name, int width, int height)
    {
        // Both checks come before the registration in Textures, so a texture with an invalid size
        // is never listed there.
        ArgumentOutOfRangeException.ThrowIfLessThan(width, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(height, 1);
        (Name, Width, Height) = (name, width, height);
        Textures.Add(this);
    }

    public string Name { get; }

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    public bool HasMipmaps { get; init; } = true;

    public bool Repeats { get; init; }

    public bool IsPixelated { get; init; }

    /// <summary>
    /// Taken from the bitmap in Create, so it stays false for textures that are painted in the
    /// background.
    /// </summary>
    public bool IsOpaque { get; private init; }

    public bool IsDisposed { get; private set; }

    /// <summary>An uploaded texture loses its content when the window closes.</summary>
    public bool HasContent => !IsDisposed
        && (pendingPixels is not null || paintTask is not null || (id != 0 && windowNumber == Gpu.WindowNumber));

    /// <summary>Becomes false by itself when all pixels have been uploaded.</summary>
    internal bool IsUploadPending
    {
        // The stored flag is not reset after the last row. The check for remaining pixels ends the
        // pending state, whether the queue or GetTextureId uploaded them.
        get => field && (pendingPixels ?? (object?)paintTask) is not null;
        set;
    }

    /// <summary>
    /// Stays true after the last release. UnloadUnused needs it to spare new textures that nobody
    /// has held yet.
    /// </summary>
    internal bool WasEverHeld { get; private set; }

    /// <summary>
    /// Mipmaps add about a third: 256 x 256 pixels take 262144 bytes without them and 349525 with
    /// them. The cast to long comes first so that the product cannot overflow an int.
    /// </summary>
    public virtual long Bytes => (long)Width * Height * 4 * (HasMipmaps ? 4 : 3) / 3;

    /// <param name="name">Must be unique within the cache.</param>
    public static Texture Paint(string name, int width, int height, Action<SKCanvas> paint, bool mipmaps = true,
        bool repeats = false, FileCache? cache = null) =>
        Create(name, () => SkiaPixels.PaintOrLoad(name, width, height, paint, cache), mipmaps, repeats);

    /// <summary>If the texture is shown before the pixels are ready, the frame waits for the pixels.</summary>
    public static Texture PaintInBackground(string name, int width, int height, Action<SKCanvas> paint,
        bool mipmaps = true, FileCache? cache = null)
    {
        SKBitmap PaintPixels() => SkiaPixels.PaintOrLoad(name, width, height, paint, cache);
        var task = Task.Run(PaintPixels);
        var texture = new Texture(name, width, height)
        {
            HasMipmaps = mipmaps, paintTask = task, createPixels = PaintPixels,
        };
        // The texture joins the queue only after the painting has ended, so the queue does not
        // block the frame by waiting for it.
        task.ContinueWith(_ => TextureUploads.Add(texture), TaskScheduler.Default);
        return texture;
    }

    public static Texture Read(string file, bool mipmaps = true, float scale = 1) =>
        Create(Path.GetFileNameWithoutExtension(file), () => SkiaPixels.Read(file, scale), mipmaps);

    /// <param name="rgba">Four bytes per pixel, with premultiplied alpha. The top row comes first.</param>
    public void SetPixels(ReadOnlySpan<byte> rgba) => SetPixels(0, 0, Width, Height, rgba);

    /// <summary>Once the texture has been uploaded, only the window's thread may call this method.</summary>
    public unsafe void SetPixels(int left, int top, int width, int height, ReadOnlySpan<byte> rgba)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (left < 0 || top < 0 || left + width > Width || top + height > Height || rgba.Length < width * height * 4)
            throw new ArgumentException($"These pixels do not fit the texture '{Name}' of {Width} x {Height}.");
        // Without this, the result of the painting would later replace the pixels that are set
        // here.
        WaitForPainting();
        // The content is already on the graphics card, so only the given rectangle is sent.
        // Otherwise the pixels are collected in memory for a later upload.
        if (pendingPixels is null && id != 0 && windowNumber == Gpu.WindowNumber)
        {
            UploadPixels(left, top, width, height, rgba);
            MakeMipmaps();
            return;
        }
        // The new pixels may lie in rows that were already sent, so the upload starts again at the
        // top.
        uploadedRowCount = 0;
        pendingPixels ??= SkiaPixels.Empty(Width, Height);
        // Source rows are tightly packed, but target rows are Width pixels long. With Width 8,
        // left 2 and top 1, the first row goes to byte (1 * 8 + 2) * 4 = 40.
        for (var row = 0; row < height; row++)
            rgba.Slice(row * width * 4, width * 4)
                .CopyTo(pendingPixels.GetPixelSpan()[(((top + row) * Width + left) * 4)..]);
    }

    /// <summary>
    /// Checks once per frame. The wait also ends if the texture is disposed or the upload queue is
    /// cleared.
    /// </summary>
    public async Task WaitUntilUploaded()
    {
        while (IsUploadPending)
            await World.Current.MainThread.NextFrame();
    }

    /// <summary>Keeps the texture in memory until the holder releases it or is destroyed.</summary>
    public void Hold(object holder)
    {
        // A holder is listed once however often it calls this, so a single Release is enough.
        WasEverHeld = true;
        if (!holders.Contains(holder))
            holders.Add(holder);
    }

    public void Release(object holder) => holders.Remove(holder);

    public bool IsHeld
    {
        get
        {
            // Engine objects that were destroyed without a release are dropped here, so reading
            // this property changes the list. Other holders must call Release themselves.
            holders.RemoveAll(static holder => holder is EngineObject item && !item.IsAlive());
            return holders.Count > 0;
        }
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        // A running paint task is not cancelled. It still queues the texture afterwards, but
        // UploadPart then returns 0 and the queue drops it.
        pendingPixels?.Dispose();
        (pendingPixels, paintTask, createPixels) = (null, null, null);
        holders.Clear();
        Textures.Remove(this);
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Completes the upload before it returns, so a texture is never drawn with missing rows.
    /// Returns 0 if the content was lost and cannot be made again.
    /// </summary>
    internal virtual uint GetTextureId()
    {
        WaitForPainting();
        var wasLostWithEarlierWindow = pendingPixels is null && id != 0 && windowNumber != Gpu.WindowNumber;
        if (wasLostWithEarlierWindow && createPixels is not null)
            pendingPixels = createPixels();
        UploadPart(int.MaxValue);
        // An id from an earlier window could denote another texture in the current one.
        return windowNumber == Gpu.WindowNumber ? id : 0;
    }

    /// <summary>Uploads at least one row. Returns the number of uploaded bytes.</summary>
    internal int UploadPart(int maxBytes)
    {
        WaitForPainting();
        if (pendingPixels is null)
            return 0;
        // Must run before uploadedRowCount is read, because CreateTextureId resets it. An upload
        // that began in an earlier window thus starts again.
        if (id == 0 || windowNumber != Gpu.WindowNumber)
            CreateTextureId();
        var (firstRow, bytesPerRow) = (uploadedRowCount, Width * 4);
        // At a width of 2048 a row has 8192 bytes, so 4 MiB allow 512 rows and a height of 2048
        // takes four calls. If the budget is smaller than a row, one row is sent anyway, so that
        // every call makes progress.
        var rowCount = Math.Min(Height - firstRow, Math.Max(1, maxBytes / bytesPerRow));
        UploadPixels(0, firstRow, Width, rowCount, pendingPixels.GetPixelSpan()[(firstRow * bytesPerRow)..]);
        uploadedRowCount += rowCount;
        if (uploadedRowCount < Height)
            return rowCount * bytesPerRow;
        pendingPixels.Dispose();
        (pendingPixels, uploadedRowCount) = (null, 0);
        // Mipmaps are computed from the full picture, so they have to wait for the last row.
        MakeMipmaps();
        return rowCount * bytesPerRow;
    }

    static Texture Create(string name, Func<SKBitmap> createPixels, bool mipmaps, bool repeats = false)
    {
        // Runs at once on the calling thread, because the bitmap determines the size of the
        // texture.
        var pixels = createPixels();
        var texture = new Texture(name, pixels.Width, pixels.Height)
        {
            HasMipmaps = mipmaps, Repeats = repeats, IsOpaque = pixels.Info.IsOpaque,
            pendingPixels = pixels, createPixels = createPixels,
        };
        TextureUploads.Add(texture);
        return texture;
    }

    void WaitForPainting()
    {
        // Result blocks until the painting ends, and throws if it failed.
        if (paintTask is not null)
            (pendingPixels, paintTask) = (paintTask.Result, null);
    }

    internal unsafe uint CreateTextureId()
    {
        uint newId;
        Gl.GenTextures(1, &newId);
        (id, windowNumber, uploadedRowCount) = (newId, Gpu.WindowNumber, 0);
        // Set the parameters before TexImage. Otherwise some drivers reserve memory for mipmaps even if the texture
        // has none.
        Rlgl.TextureParameters(id, MagFilter, IsPixelated ? Nearest : Linear);
        // A filter that reads mipmaps must not be set on a texture without them, because OpenGL
        // treats such a texture as incomplete.
        Rlgl.TextureParameters(id, MinFilter, IsPixelated ? Nearest : HasMipmaps ? MippedLinear : Linear);
        Rlgl.TextureParameters(id, WrapHorizontally, Repeats ? Repeated : Clamped);
        Rlgl.TextureParameters(id, WrapVertically, Repeats ? Repeated : Clamped);
        Gl.BindTexture(Gl.Texture2D, id);
        // The null pointer reserves memory without filling it. UploadPixels then writes the rows
        // into it.
        Gl.TexImage(Gl.Texture2D, 0, Gl.Rgba8, Width, Height, 0, Gl.Rgba, Gl.UnsignedByte, null);
        Gl.BindTexture(Gl.Texture2D, 0);
        return id;
    }

    internal unsafe void MakeMipmaps()
    {
        if (!HasMipmaps)
            return;
        int levels;
        Rlgl.GenTextureMipmaps(id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
    }

    private protected virtual void Free()
    {
        if (id == 0)
            return;
        // The window number goes along because the id has a meaning only in that window.
        Gpu.FreeLater(windowNumber, id, Rlgl.UnloadTexture);
        id = 0;
    }

    unsafe void UploadPixels(int left, int top, int width, int height, ReadOnlySpan<byte> rgba)
    {
        fixed (byte* pixels = rgba)
            Rlgl.UpdateTexture(id, left, top, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
        Textures.UploadedBytes += (long)width * height * 4;
    }
}
