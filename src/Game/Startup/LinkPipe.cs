/*
 * Connects two starts of the game through a named pipe whose name both derive from the data
 * folder. The second start calls TrySend, and the running game takes the bytes in Listen and
 * handles them on its main thread. One connection carries one link, and closing it marks the end.
 */
using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Korvu.Game.Startup;

/// <summary>Passes a `korvu://` link from a second start of the game to the game that is already running.</summary>
static class LinkPipe
{
    const int ConnectTimeoutMilliseconds = 300, MaximumLinkBytes = 1000;

    /// <summary>Brings the running game to the front, even if the link is empty.</summary>
    public static bool TrySend(string link, string dataFolder)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", GetPipeName(dataFolder), PipeDirection.Out,
                PipeOptions.CurrentUserOnly);
            // Throws a TimeoutException if no game accepts in time, which makes the method return
            // false.
            pipe.Connect(ConnectTimeoutMilliseconds);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception error) when (error is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public static async Task Listen(World world, string dataFolder)
    {
        var buffer = new byte[MaximumLinkBytes];
        try
        {
            await using var pipe = new NamedPipeServerStream(
                GetPipeName(dataFolder), PipeDirection.In, maxNumberOfServerInstances: 1, PipeTransmissionMode.Byte,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            while (true)
            {
                await pipe.WaitForConnectionAsync();
                // Reads until the sender closes the pipe or 1000 bytes have arrived. An empty link
                // gives length 0, without an exception.
                var length = await pipe.ReadAtLeastAsync(buffer, buffer.Length, throwOnEndOfStream: false);
                // Frees the only pipe instance for the next sender.
                pipe.Disconnect();
                var link = Encoding.UTF8.GetString(buffer, 0, length);
                // Reading may resume on another thread, so the world is touched only in this
                // callback.
                world.MainThread.Post(_ =>
                {
                    world.Screen.ShouldComeToFront = true;
                    if (link.Length > 0)
                        world.DeepLinks.Open(link);
                }, state: null);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Another running game already receives the links for this data folder.
        }
    }

    static string GetPipeName(string dataFolder)
    {
        // The full path gives relative and absolute spellings of a folder the same name. Of the 64
        // hex digits 16 are kept, so the name always has 22 characters.
        var folderHash = SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(dataFolder)));
        return "korvu-" + Convert.ToHexStringLower(folderHash)[..16];
    }
}
