/*
 * Tests environment settings, platform sets, tracking consent and web requests. Settings come from
 * JSON that a test registers as a resource, and web requests go to a small HTTP server on this
 * machine. Requests finish on other threads, but their results are picked up while frames run, so
 * RunFramesUntil keeps running frames until the condition holds. Consent works in a similar way:
 * the answer of the Dialog reaches the waiting callers in a later frame.
 */
using System.Diagnostics;
using System.Net;
using System.Text;
using Korvu.Engine.Scenes;
using Korvu.Engine.Storage;
using Quorvell;
using Quorvell.Async;
using Quorvell.Environment;
using Quorvell.Interfaces;
using Quorvell.Privacy;
using Quorvell.Utility;

namespace Korvu.Framework.Tests.Environments;

public sealed class EnvironmentTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Variables_in_EnvironmentSettings_are_converted_to_the_requested_type_or_replaced_by_the_default()
    {
        // The key "a" occurs twice and the last value counts, so GetVariable returns 2. The entry
        // without a key must not stop the others from loading.
        RegisterSettings("""
            {"name":"Test","variables":[
                {"key":"a","value":"1"},{"key":"a","value":"2"},{"key":"b","value":" x "},{"value":"lost"}]}
            """);
        // Reading the name does not load the settings.
        Assert.Null(EnvironmentSettings.Name);
        Assert.Equal(2, EnvironmentSettings.GetVariable<int>("a"));
        // The text " x " is no integer, so the method returns false and sets number to the given
        // default. Read as a string, it keeps its spaces.
        Assert.False(EnvironmentSettings.TryGetVariable("b", out var number, _default: 5));
        Assert.Equal(5, number);
        Assert.Equal(" x ", EnvironmentSettings.GetVariable<string>("b"));
    }

    [Fact]
    public void Objects_are_only_destroyed_in_the_chosen_environments()
    {
        RegisterSettings("""{"name":"Test"}""");
        // Both objects start inactive so that the list of environments is set before the
        // component's callbacks run.
        var keptObject = new SceneObject("kept", active: false);
        var destroyedObject = new SceneObject("destroyed", active: false);
        // The names of environments are case-sensitive.
        keptObject.Add<DestroyForEnvironment>().DestroyForEnvironments = ["test"];
        destroyedObject.Add<DestroyForEnvironment>().DestroyForEnvironments = ["Test"];
        keptObject.SetActive(true);
        destroyedObject.SetActive(true);
        world.RunFrame(0.1f);
        Assert.True(keptObject.IsAlive());
        Assert.False(destroyedObject.IsAlive());
    }

    [Fact]
    public void Platforms_can_be_combined_in_a_set()
    {
        PlatformFlags platforms = new([RuntimePlatform.Windows, RuntimePlatform.Linux]);
        // The text does not follow the order in which the platforms were passed in.
        Assert.Equal("Linux | Windows", platforms.ToString());
        // Exclusive or removes Linux, because it is already in the set.
        Assert.True((platforms ^ RuntimePlatform.Linux) == RuntimePlatform.Windows);
        Assert.Equal("Everything", new PlatformFlags(Enum.GetValues<RuntimePlatform>()).ToString());
        Assert.Equal("Empty", (platforms & RuntimePlatform.IOS).ToString());
    }

    [Fact]
    public void All_callers_get_the_players_answer_about_tracking()
    {
        var consent = new SceneObject("consent").Add<TrackingConsent>();
        var dialog = new Dialog();
        consent.inGamePrompt.Interface = dialog;
        var answers = new List<ConsentState>();
        consent.PollTrackingConsent(answers.Add);
        // Both callers are waiting for the same answer, and each must be called exactly once.
        consent.PollTrackingConsent(answers.Add);
        // Enabling the component again shows the dialog a second time.
        consent.Enabled = false;
        consent.Enabled = true;
        world.RunFrame(0.1f);
        Assert.Empty(answers);
        Assert.Equal(2, dialog.ShowCount);
        // The dialog was shown twice and holds the callback from the second time. Confirming that
        // one is enough to answer both callers.
        dialog.Confirm!();
        world.RunFrame(0.1f);
        Assert.Equal([ConsentState.Authorized, ConsentState.Authorized], answers);
        Assert.True(TrackingConsent.IsGranted);
    }

    [Fact]
    public void Tracking_is_denied_if_there_is_no_dialog()
    {
        var answer = ConsentState.Unknown;
        new SceneObject("consent").Add<TrackingConsent>().PollTrackingConsent(state => answer = state);
        // No frame has run, so the denial arrives during PollTrackingConsent itself.
        Assert.Equal(ConsentState.Denied, answer);
    }

    [Fact]
    public void Web_requests_return_the_reply()
    {
        using var server = StartTestServer(out var echoAddress);
        // For a string the reply is returned as it is, so a lone brace is no error, unlike in the
        // test below, which asks for an object.
        Assert.Equal("{",
            RunFramesUntilComplete(AsyncWebRequest.SendRequestAsync<string>(
                AsyncWebRequest.ServerRequestType.POST, echoAddress, "{")));
        // The fields are sent as a form, in which a space is written as a plus sign.
        Assert.Equal("a=b+c",
            RunFramesUntilComplete(AsyncWebRequest.SendPostRequestAsync<string>(echoAddress, [new("a", "b c")])));
    }

    [Fact]
    public void Web_requests_report_invalid_replies_and_missing_pages()
    {
        using var server = StartTestServer(out var echoAddress);
        // The server returns the "{" that it was sent, which is not valid JSON for an IDClass.
        var invalidReply = AsyncWebRequest.SendRequest<IDClass>(
            AsyncWebRequest.ServerRequestType.POST, echoAddress, "{");
        var missingPage = AsyncWebRequest.SendRequest<string>(
            AsyncWebRequest.ServerRequestType.GET, echoAddress + "missing");
        RunFramesUntil(() => invalidReply.Completed && missingPage.Completed);
        Assert.True(invalidReply.HadError);
        Assert.StartsWith($"Web request error ({echoAddress}missing):\n404", missingPage.Error);
    }

    [Fact]
    public void The_list_of_debug_devices_is_only_read_over_https_or_from_this_machine()
    {
        using var server = StartTestServer(out var address);
        DebugAdID.Server = address.TrimEnd('/');
        Assert.True(RunFramesUntilComplete(DebugAdID.SearchDebugUser()));
        DebugAdID.Server = "http://example.org";
        Assert.False(RunFramesUntilComplete(DebugAdID.SearchDebugUser()));
    }

    static void RegisterSettings(string json)
    {
        // EnvironmentSettings is static, so settings loaded by an earlier test have to be dropped
        // before the new JSON can take effect.
        EnvironmentSettings.Reset();
        Resources.Register("Quorvell/EnvironmentSettings", () => Encoding.UTF8.GetBytes(json));
    }

    /// <summary>
    /// The server sends back the body of each request. Only /missing and /Config/debugIDs.json get other replies.
    /// </summary>
    HttpListener StartTestServer(out string address)
    {
        var server = ListenOnFreePort(out address);
        // Disposing the listener makes the pending GetContextAsync fail, which ends the loop. The
        // task is discarded, so that exception does not reach the test.
        _ = Task.Run(async () =>
        {
            while (server.IsListening)
            {
                var context = await server.GetContextAsync();
                var path = context.Request.Url!.AbsolutePath;
                var body = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
                context.Response.StatusCode = path == "/missing" ? 404 : 200;
                // The list contains the identifier of this device, so the search for a debug user
                // succeeds.
                context.Response.Close(Encoding.UTF8.GetBytes(path == "/Config/debugIDs.json"
                    ? $$"""{"identifiers":["{{world.DeviceIdentity.UniqueIdentifier}}"]}"""
                    : body), willBlock: false);
            }
        });
        return server;
    }

    /// <summary>Tries random ports, because an HttpListener cannot choose a free port itself.</summary>
    static HttpListener ListenOnFreePort(out string address)
    {
        while (true)
        {
            var server = new HttpListener();
            // The upper bound is exclusive, so ports range from 20000 to 59999. HttpListener
            // requires the slash at the end of a prefix.
            server.Prefixes.Add(address = $"http://127.0.0.1:{Random.Shared.Next(20_000, 60_000)}/");
            try
            {
                server.Start();
                return server;
            }
            catch (HttpListenerException)
            {
                // This port is in use.
            }
        }
    }

    T RunFramesUntilComplete<T>(Task<T> task)
    {
        RunFramesUntil(() => task.IsCompleted);
        // The task is complete by now, so Result does not block. If the task failed, Result throws
        // an AggregateException.
        return task.Result;
    }

    void RunFramesUntil(Func<bool> isDone)
    {
        // The sleep gives the network real time between frames. The limit of 60 seconds is also
        // real time, since the world's clock advances only 0.001 seconds per frame.
        for (var stopwatch = Stopwatch.StartNew(); !isDone(); Thread.Sleep(1))
        {
            if (stopwatch.Elapsed.TotalSeconds > 60)
                throw new TimeoutException("What the test waits for does not happen.");
            world.RunFrame(0.001f);
        }
    }

    /// <summary>
    /// Keeps the confirm callback instead of calling it, so the test decides when the player
    /// answers. Showing the dialog again overwrites the callback, and Confirm is null until the
    /// first time.
    /// </summary>
    sealed class Dialog : IConfirmationDialog
    {
        public int ShowCount;
        public Action? Confirm;

        public bool ShowDialog(Action _onConfirm, Action _onDecline)
        {
            ShowCount++;
            Confirm = _onConfirm;
            return true;
        }
    }
}
