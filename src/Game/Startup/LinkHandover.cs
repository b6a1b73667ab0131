using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Korvu.Game.Startup;

/// <summary>Calls the game that already runs, with a link that was opened outside or without.</summary>
static class LinkHandover
{
    const int Patience = 300, LongestLink = 1000;

    /// <summary>
    /// Passes the link, which may be empty, to the game that plays from this folder; false where none takes it.
    /// </summary>
    public static bool TryPass(string link, string dataFolder)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameFor(dataFolder), PipeDirection.Out,
                PipeOptions.CurrentUserOnly);
            pipe.Connect(Patience);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception error) when (error is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Takes calls for this world as long as the program runs.</summary>
    public static async Task Listen(World world, string dataFolder)
    {
        var buffer = new byte[LongestLink];
        try
        {
            await using var pipe = new NamedPipeServerStream(
                NameFor(dataFolder), PipeDirection.In, 1, PipeTransmissionMode.Byte,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            while (true)
            {
                await pipe.WaitForConnectionAsync();
                var length = await pipe.ReadAtLeastAsync(buffer, buffer.Length, throwOnEndOfStream: false);
                pipe.Disconnect();
                var link = Encoding.UTF8.GetString(buffer, 0, length);
                world.MainThread.Post(_ =>
                {
                    world.Screen.IsCalled = true;
                    if (link.Length > 0)
                        world.Links.Open(link);
                }, null);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Another game from this folder listens already.
        }
    }

    static string NameFor(string dataFolder) =>
        "korvu-"
        + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(dataFolder))))[..16];
}
