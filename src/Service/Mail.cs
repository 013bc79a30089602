using System.Text.Json;
using Shared;

namespace Service;

/// <summary>Gives every player the letters of the settings, and remembers who has read which.</summary>
public sealed class Mail : Feature
{
    sealed record Letter(string Id, string Title, string Sender, string Body, string Version, (string Key, int Count)[] Rewards);

    readonly Letter[] letters;

    public Mail(ServiceSettings settings)
    {
        var given = settings["mail"]["letters"];
        letters = [.. given.Items.Where(letter => letter["enabled"].Node is not { } enabled || (bool)enabled).Select(Read)];
        if (letters.DistinctBy(letter => letter.Id).Count() < letters.Length)
            throw given.Mistake("has two letters with the same id");
    }

    public override string[] Schema =>
    [
        "CREATE TABLE read_letters (player_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, letter TEXT NOT NULL, PRIMARY KEY (player_id, letter))",
    ];

    public override Route[] Routes => [new("api/mail", Letters), new("api/mail/seen", MarkAsRead)];

    static Letter Read(Setting letter) => new(
        letter["id"].Text is not "" and var id ? id : throw letter["id"].Mistake("is empty"),
        letter["title"].Exists ? letter["title"].Text : "",
        letter["sender"].Exists ? letter["sender"].Text : "",
        letter["body"].Text,
        VersionOf(letter["version"]),
        letter["rewards"] is { Exists: true } rewards ? [.. rewards.Names.Select(key => (key, rewards[key].Number(1)))] : []);

    static string VersionOf(Setting version)
    {
        if (!version.Exists)
            return "";
        return Version.TryParse(version.Text, out var numbers) && numbers.Build >= 0 ? version.Text : throw version.Mistake("has to be three numbers, such as \"1.5.0\"");
    }

    object Letters(Call call)
    {
        var read = call.Db.Rows($"SELECT letter FROM read_letters WHERE player_id = {call.Player}", row => row.GetString(0));
        return new
        {
            m_Letters = letters.Where(letter => !GameVersion.IsTooNew(letter.Version, call.Request.Header(GameHeaders.Version))).Select(letter => new
            {
                m_id = letter.Id,
                m_View = read.Contains(letter.Id) ? 1 : 0,
                m_Title = letter.Title,
                m_Sender = letter.Sender,
                m_Body = letter.Body,
                m_RewardsCollection = new { m_Rewards = letter.Rewards.Select(reward => new { m_key = reward.Key, m_count = reward.Count }) },
            }),
        };
    }

    // Ids of letters that are gone are passed over: refused, the game would send them for ever.
    object? MarkAsRead(Call call)
    {
        var asked = call.List("m_ids", JsonValueKind.String).Select(id => id.GetString());
        foreach (var id in asked.Intersect(letters.Select(letter => letter.Id)))
            call.Db.Run($"INSERT OR IGNORE INTO read_letters VALUES ({call.Player}, {id})");
        return null;
    }
}
