using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Korvu.Game.Startup;

/// <summary>Lets a second start of the program pass a `korvu://` link to the game that is already running.</summary>
static class LinkPipe
{
    const int MaximumWaitMilliseconds = 300, MaximumLinkBytes = 1000;

    /// <summary>
    /// Sends the link to the running game that uses this data folder. The game then comes to the front, even if the
    /// link is empty. Returns false if no game answers.
    /// </summary>
    public static bool TrySend(string link, string dataFolder)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", GetPipeName(dataFolder), PipeDirection.Out,
                PipeOptions.CurrentUserOnly);
            pipe.Connect(MaximumWaitMilliseconds);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception error) when (error is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Opens each link that a later start of the program sends, and brings the game to the front.</summary>
    public static async Task Listen(World world, string dataFolder)
    {
        var buffer = new byte[MaximumLinkBytes];
        try
        {
            await using var pipe = new NamedPipeServerStream(
                GetPipeName(dataFolder), PipeDirection.In, 1, PipeTransmissionMode.Byte,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            while (true)
            {
                await pipe.WaitForConnectionAsync();
                var length = await pipe.ReadAtLeastAsync(buffer, buffer.Length, throwOnEndOfStream: false);
                pipe.Disconnect();
                var link = Encoding.UTF8.GetString(buffer, 0, length);
                world.MainThread.Post(_ =>
                {
                    world.Screen.ShouldComeToFront = true;
                    if (link.Length > 0)
                        world.DeepLinks.Open(link);
                }, null);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Another game already receives the links for this folder.
        }
    }

    static string GetPipeName(string dataFolder) =>
        "korvu-"
        + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(dataFolder))))[..16];
}
