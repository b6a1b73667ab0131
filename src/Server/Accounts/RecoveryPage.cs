/*
 * Builds the English HTML pages for choosing a new password: the form, the confirmation and the
 * refusal. Page puts each one's content into the same frame. Form and Done hold nothing about a
 * request, so they are built once and reused.
 */
using System.Net;

namespace Korvu.Server.Accounts;

/// <summary>The page on which a player chooses a new password.</summary>
public static class RecoveryPage
{
    /// <summary>
    /// Without an action, the form posts to the address at which it was opened.
    /// </summary>
    public static string Form { get; } = Page("""
        <form method="post"><label>Your new password, 8 characters or more
        <input name="password" type="password" minlength="8" maxlength="200" autocomplete="new-password" required autofocus></label>
        <button>Save</button></form>
        """);

    public static string Done { get; } = Page("<p>Your new password is saved. You can sign in with it in the game now.</p>");

    /// <summary>
    /// The reason is encoded here because Page inserts its content unchanged.
    /// </summary>
    public static string Refused(string reason) => Page($"<p>{WebUtility.HtmlEncode(reason)}</p>");

    private static string Page(string content) => $$"""
        <!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><meta name="referrer" content="no-referrer">
        <title>Korvu</title><style>
        body { font: 1.2rem system-ui; max-width: 24rem; margin: 4rem auto; padding: 0 1rem; color: #2b1b2e; background: #fff3dc }
        input, button { display: block; box-sizing: border-box; width: 100%; margin: 1rem 0; padding: .7rem; font: inherit; border: 3px solid #2b1b2e; border-radius: 1rem }
        button { background: #ffb02e; font-weight: 700 }
        </style><h1>Korvu</h1>{{content}}</html>
        """;
}
