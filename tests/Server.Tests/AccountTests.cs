/*
 * Signs players in and out, links devices and e-mail addresses, recovers passwords and sends mails
 * against a running test server, and checks both what succeeds and which error code a refusal
 * carries. The tests share one server through the class fixture, so each makes its own players,
 * device ids and addresses, and names must differ from test to test. A test that needs other
 * options or an empty mail folder starts its own server, which must be initialized before use and
 * disposed afterwards. Mails are observed as files in the server's data folder or through a small
 * mail server on the loopback address.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Korvu.Server.Accounts;
using netDumbster.smtp;
using static Korvu.Server.Tests.Rooms.RedisServer;

namespace Korvu.Server.Tests;

public sealed class AccountTests(TestServer server) : IClassFixture<TestServer>
{
    const string Password = "sit, stay, roll over";

    [Fact]
    public async Task A_device_keeps_one_account_even_if_its_first_sign_ins_overlap()
    {
        var deviceId = NewDeviceId();

        // Eight connections use the same new device id at once, so the server has to cope with
        // several calls that all find no account yet.
        var signIns = await Task.WhenAll(Enumerable.Range(0, 8)
            .Select(_ => server.Connect().CallAsync(new SignInWithDevice(deviceId, CreateAccount: true))));

        // If two calls each created an account, Distinct would leave two ids and this check would
        // fail. The next one makes sure that only one caller is told that its account is new.
        Assert.Single(signIns.Select(signIn => signIn.PlayerId).Distinct());
        Assert.Single(signIns, signIn => signIn.NewlyCreated);
    }

    [Fact]
    public Task An_unknown_device_cannot_sign_in_without_creating_an_account() =>
        AssertRefusedAsync(CallError.NotFound,
            server.Connect().CallAsync(new SignInWithDevice(NewDeviceId(), CreateAccount: false)));

    [Fact]
    public async Task A_player_can_sign_in_by_email_on_another_device()
    {
        var player = await server.NewPlayerAsync();
        var email = NewEmailAddress();
        await player.CallAsync(new LinkEmail(email, Password, "username12"));

        // NewEmailAddress gives lower-case letters, so the upper-case form shows that sign-in
        // ignores case.
        Assert.Equal(player.Id,
            (await server.Connect().CallAsync(new SignInWithEmail(email.ToUpperInvariant(), Password))).PlayerId);
    }

    [Fact]
    public async Task An_account_takes_over_a_device_from_another_account_only_by_force()
    {
        var player = await server.NewPlayerAsync();
        var deviceId = NewDeviceId();
        await server.Connect().CallAsync(new SignInWithDevice(deviceId, CreateAccount: true));

        // The sign-in above gave the device an account of its own, so linking it without force has
        // to fail.
        await AssertRefusedAsync(CallError.NotAvailable, player.CallAsync(new LinkDevice(deviceId, Force: false)));
        await player.CallAsync(new LinkDevice(deviceId, Force: true));

        // CreateAccount is true, yet the answer must be this player's id: the device has moved and
        // gets no new account.
        Assert.Equal(player.Id,
            (await server.Connect().CallAsync(new SignInWithDevice(deviceId, CreateAccount: true))).PlayerId);
    }

    [Fact]
    public async Task Linking_an_email_address_fails_with_the_exact_reason()
    {
        var (firstPlayer, secondPlayer) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        var email = NewEmailAddress();
        await firstPlayer.CallAsync(new LinkEmail(email, Password, "firstname"));

        // Each of these calls breaks one rule only, so the code shows which rule refused it. As
        // every call of the second player fails, that account stays without an address and can be
        // used for the next case.
        await AssertRefusedAsync(CallError.EmailAddressNotAvailable,
            secondPlayer.CallAsync(new LinkEmail(email, Password, "secondname")));
        await AssertRefusedAsync(CallError.NameNotAvailable,
            secondPlayer.CallAsync(new LinkEmail(NewEmailAddress(), Password, "firstname")));
        // Both address and name are new here. Only the address that the first player already has
        // stands in the way.
        await AssertRefusedAsync(CallError.AccountAlreadyLinked,
            firstPlayer.CallAsync(new LinkEmail(NewEmailAddress(), Password, "thirdname")));
        await AssertRefusedAsync(CallError.InvalidPassword,
            secondPlayer.CallAsync(new LinkEmail(NewEmailAddress(), "short", "fourthname")));
        // A regular expression with backtracking could take minutes to refuse this address.
        var invalidEmail = "a@" + string.Concat(Enumerable.Repeat("a.", 26)) + "!";
        await AssertRefusedAsync(CallError.InvalidEmailAddress,
            secondPlayer.CallAsync(new LinkEmail(invalidEmail, Password, "fifthname")));
    }

    [Fact]
    public async Task Guessing_a_password_blocks_the_guesser_but_not_the_owner()
    {
        // The server goes by the X-Forwarded-For header of a listed balancer, which lets one
        // machine play clients with different addresses.
        var serverBehindBalancer = new TestServer { Options = { Balancers = "127.0.0.1" } };
        await serverBehindBalancer.InitializeAsync();
        BackendConnection ConnectFrom(string address)
        {
            // The address is a default header of the client, so each pretended address needs its
            // own HttpClient.
            var httpClient = new HttpClient();
            httpClient.DefaultRequestHeaders.Add("X-Forwarded-For", address);
            return new(httpClient, serverBehindBalancer.Host.Address);
        }
        var email = NewEmailAddress();
        var player = await serverBehindBalancer.NewPlayerAsync();
        await player.CallAsync(new LinkEmail(email, Password, "guarded12"));

        // The server counts wrong passwords for each IPv6 network, not for each address.
        for (var i = 0; i < 10; i++)
            await AssertRefusedAsync(CallError.NotSignedIn,
                ConnectFrom($"2001:db8::{i + 1}").CallAsync(new SignInWithEmail(email, $"guess {i}")));
        // This address has not guessed yet and sends the right password. It is refused because it
        // shares the network 2001:db8:0:0 with the ten guessers ::1 to ::10.
        await AssertRefusedAsync(CallError.TooManyCalls,
            ConnectFrom("2001:db8::99").CallAsync(new SignInWithEmail(email, Password)));
        // The fourth group is 1 instead of 0, so this is another network without wrong guesses.
        // CallAsync throws if the call is refused, so no assertion is needed.
        await ConnectFrom("2001:db8:0:1::1").CallAsync(new SignInWithEmail(email, Password));
        await serverBehindBalancer.DisposeAsync();
    }

    [Fact]
    public async Task A_password_recovery_link_works_once_and_signs_out_other_devices()
    {
        // The owner's device will request the link, the thief's device is only linked to the
        // account, and the third one only accompanies the request for an unknown address.
        var (ownersDeviceId, thiefsDeviceId, anyDeviceId) = (NewDeviceId(), NewDeviceId(), NewDeviceId());
        var player = await server.NewPlayerAsync();
        var email = NewEmailAddress();
        await player.CallAsync(new LinkEmail(email, Password, "forgetful"));
        foreach (var deviceId in new[] { ownersDeviceId, thiefsDeviceId })
            await player.CallAsync(new LinkDevice(deviceId, Force: false));
        // The call succeeds although nobody has this address, so the answer does not tell whether
        // an account exists.
        await player.CallAsync(new SendRecoveryMail("nobody@example.org", anyDeviceId));
        // The recovery page is expected in German below, which depends on this call.
        await player.CallAsync(new SetLanguage("de"));
        await player.CallAsync(new SendRecoveryMail(email, ownersDeviceId));
        await player.CallAsync(new SendRecoveryMail(email, ownersDeviceId));

        // The server sends no mail to an unknown address, and no second mail within two minutes.
        var mail = (await WaitForMailsAsync(server, count: 1)).Single();
        AssertOnlyServerCanRead(mail);
        var link = ReadLink(mail);
        using var browser = new HttpClient();
        async Task<bool> ChoosePasswordAsync(string password) =>
            (await browser.PostAsync(link, new FormUrlEncodedContent([new("password", password)]))).IsSuccessStatusCode;

        Assert.Contains("Dein neues Passwort", await browser.GetStringAsync(link));
        // The order of these three calls matters: a refused password must not use up the link, the
        // first valid one does, and after that even a valid password is refused.
        Assert.False(await ChoosePasswordAsync("short"));
        Assert.True(await ChoosePasswordAsync("a better one"));
        Assert.False(await ChoosePasswordAsync("and another"));

        // A connection with only the old session shows that the session itself has ended.
        await AssertRefusedAsync(CallError.NotSignedIn, ConnectWithSessionOf(player).CallAsync(new GetProfile()));
        // CreateAccount has to be false here. Otherwise the unlinked device would get a new
        // account instead of an error.
        await AssertRefusedAsync(CallError.NotFound,
            server.Connect().CallAsync(new SignInWithDevice(thiefsDeviceId, CreateAccount: false)));
        // The device that requested the link stays linked, unlike the other one.
        await server.Connect().CallAsync(new SignInWithDevice(ownersDeviceId, CreateAccount: false));
        await AssertRefusedAsync(CallError.NotSignedIn,
            server.Connect().CallAsync(new SignInWithEmail(email, Password)));
        await server.Connect().CallAsync(new SignInWithEmail(email, "a better one"));
    }

    [Fact]
    public async Task A_new_password_signs_out_all_devices_if_two_of_them_requested_a_recovery_link()
    {
        // The test counts mails and moves the clock, so it uses a server of its own.
        var separateServer = new TestServer();
        await separateServer.InitializeAsync();
        var player = await separateServer.NewPlayerAsync();
        var email = NewEmailAddress();
        await player.CallAsync(new LinkEmail(email, Password, "robbed"));
        string[] deviceIds = [NewDeviceId(), NewDeviceId()];
        var links = new List<string>();
        foreach (var deviceId in deviceIds)
        {
            await player.CallAsync(new LinkDevice(deviceId, Force: false));
            await player.CallAsync(new SendRecoveryMail(email, deviceId));
            var mails = await WaitForMailsAsync(separateServer, links.Count + 1);
            // The folder keeps the earlier mails. In the second round it holds two, Except removes
            // the link that is already known, and Single takes the new one.
            links.Add(mails.Select(ReadLink).Except(links).Single());
            // The server sends no second mail to the same address within two minutes.
            separateServer.Time.Now += TimeSpan.FromMinutes(3);
        }
        using var browser = new HttpClient();
        // This link was requested by the second device. With a single requesting device, that
        // device would stay linked, but here both have to go. If the password were refused, the
        // sign-ins below would succeed and the test would fail.
        await browser.PostAsync(links[1], new FormUrlEncodedContent([new("password", "a better one")]));

        foreach (var deviceId in deviceIds)
            await AssertRefusedAsync(CallError.NotFound,
                separateServer.Connect().CallAsync(new SignInWithDevice(deviceId, CreateAccount: false)));
        await separateServer.DisposeAsync();
    }

    [Fact]
    public async Task A_mail_waits_until_the_mail_server_is_reachable()
    {
        // Nothing listens on this port until the mail server starts further down, so the first
        // attempt to send must fail.
        var port = FindFreePort();
        var gameServer = new TestServer { Options = { Mail = { Host = "127.0.0.1", Port = port } } };
        await gameServer.InitializeAsync();
        var mailSender = gameServer.Host.Services.GetRequiredService<MailSender>();
        await mailSender.QueueAsync("nacho@example.org", "Neues Paßwort", "http://127.0.0.1/recovery/1");
        // The exception must not cost the mail: it has to remain in the folder for the next
        // attempt.
        await Assert.ThrowsAnyAsync<Exception>(mailSender.SendWaitingMailsAsync);

        using var mailServer = SimpleSmtpServer.Start(port);
        await mailSender.SendWaitingMailsAsync();
        // Exactly one mail arrives, so the failed attempt has left no duplicate. The empty folder
        // then shows that a delivered mail is deleted.
        Assert.Equal("nacho@example.org", Assert.Single(mailServer.ReceivedEmail).ToAddresses.Single().Address);
        Assert.Empty(Directory.GetFiles(Path.Combine(gameServer.DataFolder, "mails")));
        await gameServer.DisposeAsync();
    }

    [Fact]
    public async Task A_mail_to_a_full_mailbox_does_not_delay_other_mails()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        // Port 0 lets the system choose a port. LocalEndpoint tells the real one only after Start,
        // so this has to come before the options are set.
        listener.Start();
        var acceptedRecipientCommands = new List<string>();
        // Nobody awaits this task, because its loop has no regular end. A pending accept fails
        // when the listener is disposed.
        _ = RunMailServerWithFullMailboxAsync(listener, acceptedRecipientCommands);
        var gameServer = new TestServer
        {
            Options = { Mail = { Host = "127.0.0.1", Port = ((IPEndPoint)listener.LocalEndpoint).Port } },
        };
        await gameServer.InitializeAsync();
        var mailSender = gameServer.Host.Services.GetRequiredService<MailSender>();
        // The full mailbox comes first, so a sender that works in this order and gives up at the
        // first refusal would never reach the second receiver.
        foreach (var receiver in new[] { "full@example.org", "nacho@example.org" })
            await mailSender.QueueAsync(receiver, "Your new password", "http://127.0.0.1/recovery/1");
        await mailSender.SendWaitingMailsAsync();

        Assert.Equal("RCPT TO:<nacho@example.org>", Assert.Single(acceptedRecipientCommands));
        // The refused mail stays in the folder, while the delivered one is gone.
        Assert.Single(Directory.GetFiles(Path.Combine(gameServer.DataFolder, "mails")));
        await gameServer.DisposeAsync();
    }

    [Fact]
    public async Task A_player_can_be_found_by_a_display_name_that_nobody_else_can_take()
    {
        var (nameOwner, otherPlayer) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        await nameOwner.CallAsync(new SetDisplayName("Biscuit#7"));

        // A leading space and the full-width digit 7 (U+FF17) do not make a name different, so all
        // three count as taken.
        foreach (var lookalike in new[] { "Biscuit#7", " Biscuit#7", "Biscuit#\uFF17" })
            await AssertRefusedAsync(CallError.NameNotAvailable, otherPlayer.CallAsync(new SetDisplayName(lookalike)));
        // Letters of other scripts are allowed, and so is the same word with another number.
        await otherPlayer.CallAsync(new SetDisplayName("बिस्कुट#7"));
        await otherPlayer.CallAsync(new SetDisplayName("Biscuit#8"));

        Assert.Equal(nameOwner.Id, (await otherPlayer.CallAsync(new GetAccount(DisplayName: "Biscuit#7"))).PlayerId);
        // The search ignores case, but it needs the whole name: without "#7" it finds nobody.
        Assert.Equal(nameOwner.Id, (await otherPlayer.CallAsync(new GetAccount(DisplayName: "biscuit#7"))).PlayerId);
        await AssertRefusedAsync(CallError.NotFound, otherPlayer.CallAsync(new GetAccount(DisplayName: "Biscuit")));
    }

    [Fact]
    public async Task An_invalid_display_name_is_refused()
    {
        var player = await server.NewPlayerAsync();
        // In this order: a space, three invisible characters, a text tag, and half of a surrogate pair.
        foreach (var invalidName in new[] { " ", "Bis\u200Bcuit#7", "Biscuit#7\u3164", "Bis\uFE0Fcuit#7",
            "<b>Biscuit#7", "\uD800#7" })
            await AssertRefusedAsync(CallError.InvalidRequest, player.CallAsync(new SetDisplayName(invalidName)));
    }

    [Fact]
    public async Task A_deleted_account_cannot_be_used_or_found()
    {
        var (remainingPlayer, deletedPlayer) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        Assert.NotEmpty(await deletedPlayer.CallAndGetTextAsync("DeleteAccount", new { }));
        // The old session must be useless at once, without waiting for its end.
        await AssertRefusedAsync(CallError.NotSignedIn,
            ConnectWithSessionOf(deletedPlayer).CallAsync(new GetInventory()));
        await AssertRefusedAsync(CallError.NotFound, remainingPlayer.CallAsync(new GetAccount(deletedPlayer.Id)));
    }

    [Fact]
    public async Task A_session_ends_after_a_week()
    {
        var player = await server.NewPlayerAsync();
        // Eight days are just past the week. The clock belongs to the shared server and is not set
        // back, so no other test here may rely on a fixed time.
        server.Time.Now += TimeSpan.FromDays(8);
        await AssertRefusedAsync(CallError.NotSignedIn, ConnectWithSessionOf(player).CallAsync(new GetInventory()));
    }

    /// <summary>The connection does not sign in again when the session has ended.</summary>
    BackendConnection ConnectWithSessionOf(TestPlayer player) =>
        new(server.Host.Address) { Session = player.Connection.Session };

    /// <summary>
    /// Looks into the folder every 20 milliseconds until it holds exactly this many mails. The
    /// count is the total in the folder, not the number of new mails, and the loop does not end if
    /// there are more. Any test that leaves a mail on the shared server therefore disturbs the one
    /// that waits for a single mail there.
    /// </summary>
    static async Task<FileInfo[]> WaitForMailsAsync(TestServer server, int count)
    {
        while (true)
        {
            var mails = new DirectoryInfo(Path.Combine(server.DataFolder, "mails")).GetFiles("*.eml");
            if (mails.Length == count)
                return mails;
            await Task.Delay(20);
        }
    }

    static void AssertOnlyServerCanRead(FileInfo mail)
    {
        if (OperatingSystem.IsWindows())
            return;
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, mail.UnixFileMode);
        // On a folder, the execute right allows access to the files inside, so neither the group
        // nor others may have it.
        Assert.Equal(UnixFileMode.None,
            mail.Directory!.UnixFileMode & (UnixFileMode.GroupExecute | UnixFileMode.OtherExecute));
    }

    /// <summary>
    /// The link reaches up to the next white space. Without a link, the result is an empty string.
    /// </summary>
    static string ReadLink(FileInfo mail) => Regex.Match(File.ReadAllText(mail.FullName), @"http://\S+").Value;

    /// <summary>
    /// Speaks just enough SMTP for the test and serves one client after the other. It records only
    /// the recipients that it accepts.
    /// </summary>
    static async Task RunMailServerWithFullMailboxAsync(TcpListener listener, List<string> acceptedRecipientCommands)
    {
        while (true)
        {
            using var client = await listener.AcceptTcpClientAsync();
            using var reader = new StreamReader(client.GetStream());
            await using var writer = new StreamWriter(client.GetStream()) { AutoFlush = true, NewLine = "\r\n" };
            // In SMTP the server speaks first, so the client waits for this line before it sends a
            // command.
            await writer.WriteLineAsync("220 ready");
            while (await reader.ReadLineAsync() is { } command)
            {
                if (command.StartsWith("RCPT TO:<full@"))
                {
                    // A code that starts with 4 means a temporary failure, so the sender should
                    // keep the mail. The command must not reach the "250" below, which would
                    // accept the recipient.
                    await writer.WriteLineAsync("450 The mailbox is full.");
                    continue;
                }
                if (command.StartsWith("RCPT"))
                    acceptedRecipientCommands.Add(command);
                if (command == "DATA")
                {
                    await writer.WriteLineAsync("354 Go on.");
                    // Skips the mail up to the line with a single dot. Otherwise each line of its
                    // text would be answered like a command.
                    while (await reader.ReadLineAsync() is not (null or ".")) { }
                }
                await writer.WriteLineAsync("250 Done.");
            }
        }
    }

    static string NewDeviceId() => $"Device-{Guid.NewGuid()}";

    /// <summary>
    /// The format N writes 32 hexadecimal digits without hyphens.
    /// </summary>
    static string NewEmailAddress() => $"{Guid.NewGuid():N}@example.org";

    /// <summary>
    /// The call is already running when it is passed in. The check fails if the call succeeds,
    /// throws another type of exception or carries another code.
    /// </summary>
    static async Task AssertRefusedAsync(CallError code, Task call) =>
        Assert.Equal(code, (await Assert.ThrowsAsync<CallFailedException>(() => call)).Code);
}
